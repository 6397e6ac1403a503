using Drelan.Kesh.Common.Database;

namespace Drelan.Kesh.Mission.Effects;

/// <summary>An effect that a body as cold as that has.</summary>
/// <param name="EffectToApply">None for the threshold at which all is well again.</param>
public sealed record ColdTriggerInfo([property: SelectiveString("ColdTriggerTypes")] string ColdTriggerType, float WarmnessLevel, string EffectToApply) : IInfo
{
    public string GetName() => ColdTriggerType;
}

public sealed class ColdTriggersDatabase(IEnumerable<ColdTriggerInfo> entities) : Database<ColdTriggerInfo>(entities);

/// <summary>An effect that somebody as tired as that has.</summary>
/// <param name="EffectToApply">None for the threshold at which all is well again.</param>
public sealed record FatigueTriggerInfo([property: SelectiveString("FatigueTriggerTypes")] string FatigueTriggerType, float FatigueLevel, string EffectToApply) : IInfo
{
    public string GetName() => FatigueTriggerType;
}

public sealed class FatigueTriggersDatabase(IEnumerable<FatigueTriggerInfo> entities) : Database<FatigueTriggerInfo>(entities);
