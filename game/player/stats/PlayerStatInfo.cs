using Drelan.Kesh.Common.Database;

namespace Drelan.Kesh.Mission.PlayerStats;

/// <summary>A stat as it is before anything changes it.</summary>
/// <param name="PlayerStatName">See <see cref="PlayerStatType"/>.</param>
public sealed record PlayerStatInfo([property: SelectiveString("PlayerStats")] string PlayerStatName, float DefaultValue) : IInfo
{
    public const float DefaultMultiplier = 1;

    /// <summary>From the raw total to the value that counts: a straight line unless the stat has a cap or a bend.</summary>
    public Curve? StatCurve { get; init; }

    /// <summary>Name of the icon.</summary>
    public string StatIcon { get; init; } = "";

    public string GetName() => PlayerStatName;
}

public sealed class PlayerStatsDatabase(IEnumerable<PlayerStatInfo> entities) : Database<PlayerStatInfo>(entities);
