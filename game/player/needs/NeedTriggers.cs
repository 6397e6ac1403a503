using Drelan.Kesh.Common.Database;

namespace Drelan.Kesh.Mission.Effects;

/// <summary>The effect that a player has from a certain body temperature downwards.</summary>
/// <param name="EffectToApply">Empty for the threshold at which the player is well again.</param>
public sealed record ColdTriggerInfo(
    [property: SelectiveString("ColdTriggerTypes")] string ColdTriggerType, float WarmnessLevel,
    [property: SelectiveString("EffectsTypes")] string EffectToApply) : IInfo
{
    public string GetName() => ColdTriggerType;
}

public sealed class ColdTriggersDatabase(IEnumerable<ColdTriggerInfo> entities) : Database<ColdTriggerInfo>(entities);

/// <summary>The effect that a player has from a certain fatigue upwards.</summary>
/// <param name="EffectToApply">Empty for the threshold at which the player is well again.</param>
public sealed record FatigueTriggerInfo(
    [property: SelectiveString("FatigueTriggerTypes")] string FatigueTriggerType, float FatigueLevel,
    [property: SelectiveString("EffectsTypes")] string EffectToApply) : IInfo
{
    public string GetName() => FatigueTriggerType;
}

public sealed class FatigueTriggersDatabase(IEnumerable<FatigueTriggerInfo> entities) : Database<FatigueTriggerInfo>(entities);
