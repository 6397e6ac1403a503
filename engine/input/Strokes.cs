using System.Text;

namespace Drelan.Engine;

/// <summary>
/// Keys that were pressed and letters that were typed come in two rows. This puts them together again, or in a slow frame whoever
/// erases a word and writes another one would lose its end.
/// </summary>
/// <param name="isSilent">Whether a key never types anything.</param>
internal sealed class Strokes<T>(Func<T, bool> isSilent) where T : struct
{
    private readonly Queue<T> keys = new();
    private readonly Queue<string> letters = new();

    public void Press(T key) => keys.Enqueue(key);

    public void Type(string letter) => letters.Enqueue(letter);

    /// <summary>What comes next: one key at the most, and what was typed with it.</summary>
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
