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
        foreach (var (from, effect) in thresholds)
        {
            if (from > severity)
                continue;
            if (effect != current)
                Change(effect, from);
            else if (effect.Length > 0 && !effectsManager.IsEffectActive(effect))
                // Death took it away, or another need that had the same one and has passed.
                effectsManager.ApplyEffect(effect);
            return;
        }
    }

    public void End()
    {
        if (current.Length > 0)
            effectsManager.RemoveEffect(current);
        current = "";
    }

    private void Change(string effect, float threshold)
    {
        var before = current;
        End();
        current = effect;
        tell(before, effect, threshold);
        if (effect.Length > 0)
            effectsManager.ApplyEffect(effect);
    }
}
