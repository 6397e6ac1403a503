namespace Drelan.Engine;

/// <summary>
/// Recognises the second press of a double press whose first one has opened a screen or a question. Players can't have meant what they had
/// not seen yet.
/// </summary>
internal sealed class OpeningGuard
{
    private readonly ClickTimer sinceOpening = new();

    /// <summary>Whether something has opened since the first of several quick presses.</summary>
    private bool hasOpened;

    public void NoteOpening()
    {
        hasOpened = true;
        sinceOpening.Restart();
    }

    /// <summary>Has to be called once for each press. Returns whether it must have no effect.</summary>
    /// <param name="isSecond">Whether the press follows another one as quickly as in a double press.</param>
    public bool Ignores(bool isSecond) => hasOpened &= isSecond && sinceOpening.IsDoubleClick;
}
