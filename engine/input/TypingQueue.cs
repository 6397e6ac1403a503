using System.Text;

namespace Drelan.Engine;

/// <summary>
/// Brings pressed keys and typed letters back into their common order, as the window library reports them in two separate queues. In a slow
/// frame, a player who erases a word and types another would lose the end of the new word otherwise.
/// </summary>
/// <param name="isSilent">Whether a key never types a letter.</param>
internal sealed class TypingQueue<T>(Func<T, bool> isSilent) where T : struct
{
    private readonly Queue<T> keys = new();
    private readonly Queue<string> letters = new();

    public void Press(T key) => keys.Enqueue(key);

    public void Type(string letter) => letters.Enqueue(letter);

    /// <summary>Returns the next key, or null if none is left, and the text that was typed with it.</summary>
    public (T? Key, string Typed) Next()
    {
        if (!keys.TryDequeue(out var key))
            return (null, TakeLetters());
        if (isSilent(key))
            return (key, "");
        return (key, !keys.Any(isSilent) ? TakeLetters() : letters.TryDequeue(out var letter) ? letter : "");
    }

    private string TakeLetters()
    {
        if (letters.Count == 0)
            return "";
        var typed = new StringBuilder();
        while (letters.TryDequeue(out var letter))
            typed.Append(letter);
        return typed.ToString();
    }
}
