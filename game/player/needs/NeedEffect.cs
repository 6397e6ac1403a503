namespace Drelan.Kesh.Mission.Effects;

/// <summary>The one effect that a need has on the player: that of the highest threshold it has reached.</summary>
/// <param name="thresholds">How bad the need is, and its effect from there on; none where all is well again.</param>
/// <param name="tell">Hears of each change, with the effect before, the new one and its threshold.</param>
internal sealed class NeedEffect(
    IEffectsManager effectsManager, IEnumerable<(float Severity, string Effect)> thresholds, Action<string, string, float> tell)
{
    private readonly (float Severity, string Effect)[] thresholds = [.. thresholds.OrderByDescending(threshold => threshold.Severity)];
    private string current = "";

    public void Follow(float severity)
    {
        var isOutdone = false;
        foreach (var (from, effect) in thresholds)
        {
            if (from <= severity)
            {
                Hold(effect, from, isOutdone);
                return;
            }
            isOutdone |= effect != current && effectsManager.IsEffectActive(effect);
        }
    }

    public void End()
    {
        if (current.Length > 0)
            effectsManager.RemoveEffect(current);
        current = "";
    }

    /// <param name="isOutdone">Another need has a worse one: whoever is worn out is not a little tired besides.</param>
    private void Hold(string effect, float threshold, bool isOutdone)
    {
        if (effect != current)
            Change(effect, threshold);
        if (isOutdone)
            effectsManager.RemoveEffect(effect);
        else if (effect.Length > 0 && !effectsManager.IsEffectActive(effect))
            // It is new, or death took it away, or another need that had the same one and has passed.
            effectsManager.ApplyEffect(effect);
    }

    private void Change(string effect, float threshold)
    {
        var before = current;
        End();
        current = effect;
        tell(before, effect, threshold);
    }
}
