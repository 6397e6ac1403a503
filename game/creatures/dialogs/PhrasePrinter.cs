namespace Drelan.Kesh.Mission.Dialogs;

/// <summary>Lets a phrase appear letter by letter.</summary>
public sealed class PhrasePrinter
{
    private readonly Label label;
    private float time;
    private float interval;

    public PhrasePrinter(Label label) => this.label = label;

    /// <summary>Called for each letter that appears, except those that <see cref="Finish"/> shows at once.</summary>
    public Action<char>? Appeared { get; set; }

    public bool IsPrinting { get; private set; }

    /// <param name="speed">Speed, in letters a second.</param>
    /// <param name="longest">Longest time in which a whole phrase appears, in seconds.</param>
    public void Print(string text, float speed, float longest)
    {
        label.Text = text;
        label.VisibleLetters = 0;
        time = 0;
        IsPrinting = text.Length > 0;
        interval = IsPrinting ? MathF.Min(longest / text.Length, 1 / speed) : 0;
    }

    /// <summary>Shows the rest of the phrase at once.</summary>
    public void Finish()
    {
        IsPrinting = false;
        label.VisibleLetters = int.MaxValue;
    }

    /// <summary>Shows the letters that are due. True when the phrase has just become complete.</summary>
    public bool Advance(float seconds)
    {
        if (!IsPrinting)
            return false;
        time += seconds;
        // The first letter appears at once, and every letter is followed by an interval.
        for (var due = Math.Min((int)(time / interval) + 1, label.Text.Length); label.VisibleLetters < due; label.VisibleLetters++)
            Appeared?.Invoke(label.Text[label.VisibleLetters]);
        if (time < label.Text.Length * interval)
            return false;
        Finish();
        return true;
    }
}
