using Drelan.Kesh.Common.Database;

namespace Drelan.Kesh.Mission.Items;

/// <summary>How a tool is used on a source.</summary>
/// <param name="OverrideController">How its holder moves meanwhile.</param>
/// <param name="HitTime">Seconds of one step.</param>
public sealed record CollectAction(ClipSet? OverrideController, float HitTime);

/// <summary>A weapon that is made for gathering.</summary>
public sealed record ToolItemInfo(string WeaponType) : WeaponInfo(WeaponType)
{
    public int MiningDurabilityLoss { get; init; }

    public ToolType ToolType { get; init; }

    public CollectAction? CollectAction { get; init; }

    /// <summary>How much of a source's durability one step takes.</summary>
    public float HarvestDamage { get; init; } = 1;

    public int GetMiningDurabilityLoss() => MiningDurabilityLoss;

    public ToolType GetToolType() => ToolType;

    public CollectAction? GetCollectAction() => CollectAction;

    public float GetHarvestDamage() => HarvestDamage;
}

public sealed class ToolItemsDatabase(IEnumerable<ToolItemInfo> entities) : Database<ToolItemInfo>(entities);
