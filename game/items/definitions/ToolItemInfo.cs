using Drelan.Kesh.Common.Database;

namespace Drelan.Kesh.Mission.Items;

/// <summary>How a player uses a tool on a source.</summary>
/// <param name="OverrideController">Animations of the player while he uses the tool.</param>
/// <param name="HitTime">Duration of one stroke in seconds.</param>
public sealed record CollectAction(ClipSet? OverrideController, float HitTime);

/// <summary>A tool for gathering, which can also be used as a weapon.</summary>
public sealed record ToolItemInfo(string WeaponType) : WeaponInfo(WeaponType)
{
    public int MiningDurabilityLoss { get; init; }

    public ToolType ToolType { get; init; }

    public CollectAction? CollectAction { get; init; }

    /// <summary>How much a stroke reduces the durability of a source.</summary>
    public float HarvestDamage { get; init; } = 1;

    public int GetMiningDurabilityLoss() => MiningDurabilityLoss;

    public ToolType GetToolType() => ToolType;

    public CollectAction? GetCollectAction() => CollectAction;

    public float GetHarvestDamage() => HarvestDamage;
}

public sealed class ToolItemsDatabase(IEnumerable<ToolItemInfo> entities) : Database<ToolItemInfo>(entities);
