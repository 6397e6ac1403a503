using Drelan.Kesh.Common.Database;

namespace Drelan.Kesh.Mission.PlayerStats;

/// <summary>A stat and its value without any modifiers.</summary>
/// <param name="PlayerStatName">See <see cref="PlayerStatType"/>.</param>
public sealed record PlayerStatInfo([property: SelectiveString("PlayerStats")] string PlayerStatName, float DefaultValue) : IInfo
{
    public const float DefaultMultiplier = 1;

    /// <summary>
    /// Maps the value with all modifiers to the one that counts, for stats with a limit or the like. Null changes nothing.
    /// </summary>
    public Curve? StatCurve { get; init; }

    /// <summary>Name of the icon.</summary>
    public string StatIcon { get; init; } = "";

    public string GetName() => PlayerStatName;
}

public sealed class PlayerStatsDatabase(IEnumerable<PlayerStatInfo> entities) : Database<PlayerStatInfo>(entities);
