namespace Drelan.Kesh.Mission.Dialogs;

/// <summary>Lets a phrase appear letter by letter.</summary>
public sealed class PhrasePrinter
{
    private readonly Label label;
    private float time;
    private float interval;

    public PhrasePrinter(Label label) => this.label = label;

    /// <summary>Told of each letter that appears by itself.</summary>
    public Action<char>? Appeared { get; set; }

    public bool IsPrinting { get; private set; }

    /// <param name="speed">Letters a second.</param>
    /// <param name="longest">Seconds that a whole phrase may take.</param>
    public void Print(string text, float speed, float longest)
    {
        label.Text = text;
        label.Shown = 0;
        time = 0;
        IsPrinting = text.Length > 0;
        interval = IsPrinting ? MathF.Min(longest / text.Length, 1 / speed) : 0;
    }

    /// <summary>Shows the rest at once.</summary>
    public void Finish()
    {
        IsPrinting = false;
        label.Shown = int.MaxValue;
    }

    /// <summary>True when the last letter has just appeared.</summary>
    public bool Advance(float seconds)
    {
        if (!IsPrinting)
            return false;
        time += seconds;
        // The first letter is there at once; each of them is followed by an interval.
        for (var due = Math.Min((int)(time / interval) + 1, label.Text.Length); label.Shown < due; label.Shown++)
            Appeared?.Invoke(label.Text[label.Shown]);
        if (time < label.Text.Length * interval)
            return false;
        Finish();
        return true;
    }
}
