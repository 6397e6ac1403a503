namespace Drelan.Kesh.Mission.Effects;

/// <summary>Applies the effect of one need, such as fatigue: that of the highest threshold that the need has reached.</summary>
/// <param name="thresholds">Severities of the need, and the effect from each of them on. An empty effect means that the player is
/// well.</param>
/// <param name="tell">Called for each change, with the previous effect, the new one and its threshold.</param>
internal sealed class NeedEffect(
    IEffectsManager effectsManager, IEnumerable<(float Severity, string Effect)> thresholds, Action<string, string, float> tell)
{
    private readonly (float Severity, string Effect)[] thresholds = [.. thresholds.OrderByDescending(threshold => threshold.Severity)];
    private string current = "";

    /// <summary>Whether the need has reached a threshold that has an effect.</summary>
    public bool IsFelt => current.Length > 0;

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

    /// <param name="isOutdone">Whether a worse effect from the same list is active because of another need. The milder one is removed
    /// then.</param>
    private void Hold(string effect, float threshold, bool isOutdone)
    {
        if (effect != current)
            Change(effect, threshold);
        if (isOutdone)
            effectsManager.RemoveEffect(effect);
        else if (effect.Length > 0 && !effectsManager.IsEffectActive(effect))
            // The effect is new, or has been removed by the player's death or by another need that caused it as well.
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
