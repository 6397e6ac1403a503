using Drelan.Kesh.Common.Database;

namespace Drelan.Kesh.Mission.PlayerStats;

public enum PlayerStatModifierType
{
    /// <summary>Adds to the value.</summary>
    Const = 0,

    /// <summary>Adds percent points to the multiplier.</summary>
    Percent = 10,
}

/// <summary>A change of one stat, which is applied and removed by its name.</summary>
public sealed record PlayerStatModifierInfo(
    [property: SelectiveString("PlayerStatModifiers")] string PlayerStatModifierName,
    [property: SelectiveString("PlayerStats")] string PlayerStatName,
    PlayerStatModifierType ModifierType,
    float ModifierValue) : IInfo
{
    public string GetName() => PlayerStatModifierName;

    public string GetStatName() => PlayerStatName;

    public void GetStatTypeAndValue(out PlayerStatModifierType type, out float value) => (type, value) = (ModifierType, ModifierValue);
}

public sealed class PlayerStatModifierDatabase(IEnumerable<PlayerStatModifierInfo> entities) : Database<PlayerStatModifierInfo>(entities);
