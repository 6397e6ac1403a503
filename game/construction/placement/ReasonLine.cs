using Drelan.Kesh.Global.Localization;

namespace Drelan.Kesh.Mission.Building;

/// <summary>The line that tells the player why he can't build, or what has happened.</summary>
internal sealed class ReasonLine(PlacingParts parts, ILocalizationManager localizationManager, GameClock clock)
{
    /// <summary>Seconds for which a message about an event stays.</summary>
    private const float MessageSeconds = 3;

    private double toldUntil;

    /// <summary>Called once a frame: shows a reason for as long as it holds. A message of <see cref="Tell"/> has priority.</summary>
    /// <param name="key">Text key; null hides the line.</param>
    public void Show(string? key)
    {
        if (clock.Time >= toldUntil)
            Write(key);
    }

    /// <summary>Shows a message about an event for a few seconds.</summary>
    public void Tell(string key)
    {
        Write(key);
        toldUntil = clock.Time + MessageSeconds;
    }

    /// <summary>Hides the line at once.</summary>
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
