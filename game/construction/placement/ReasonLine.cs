using Drelan.Kesh.Global.Localization;

namespace Drelan.Kesh.Mission.Building;

/// <summary>The line that tells a builder why something can't be, or what has come of it.</summary>
internal sealed class ReasonLine(PlacingParts parts, ILocalizationManager localizationManager, GameClock clock)
{
    /// <summary>Seconds for which something that happened is told.</summary>
    private const float Told = 3;

    private float toldUntil;

    /// <summary>For as long as it holds: once a frame. What is being told comes first.</summary>
    /// <param name="key">None hides the line.</param>
    public void Show(string? key)
    {
        if (clock.Time >= toldUntil)
            Write(key);
    }

    /// <summary>Tells what has happened, for a while.</summary>
    public void Tell(string key)
    {
        Write(key);
        toldUntil = clock.Time + Told;
    }

    /// <summary>Nothing is told any more.</summary>
    public void Clear()
    {
        toldUntil = 0;
        Write(null);
    }

    private void Write(string? key)
    {
        parts.Reason.SetActive(key is not null);
        if (key is not null)
            parts.ReasonText.Text = localizationManager.Translate(key);
    }
}
