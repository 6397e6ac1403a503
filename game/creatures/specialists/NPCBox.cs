using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.NPC;

/// <param name="ItemAmountMax">The largest amount that is possible.</param>
public readonly record struct NPCBoxRewardInfo(
    [property: SelectiveString("LootUnitItem", "ConsumableTypes", "ResourceItemsTypes")] string ItemType, int ItemAmountMin,
    int ItemAmountMax);

/// <summary>The box of a specialist, into which he puts items for everybody.</summary>
public sealed class NPCBox : BoxController
{
    [Inject] private readonly IDatabaseManager databaseManager = null!;

    public float FillIntervalMin { get; set; } = 120;

    public float FillIntervalMax { get; set; } = 120;

    /// <summary>
    /// The possible gifts of each level. The specialist gives one of those for his own level, and one for each level below it.
    /// </summary>
    public IReadOnlyList<IReadOnlyList<NPCBoxRewardInfo>> LevelsRewards { get; set; } = [];

    /// <summary>A random time until the next gift, in seconds. Every read returns another one.</summary>
    public float FillInterval => FillIntervalMin + (FillIntervalMax - FillIntervalMin) * Engine.Random.NextSingle();

    /// <summary>The option shows the specialist's icon, which tells the box from a chest beside it.</summary>
    protected override List<InteractOptionData> InteractOptions() =>
    [
        new()
        {
            OptionName = InteractOptionName.OpenChest, IsAvailable = true, InteractionType = InteractionType.NpcBox, Callback = Open,
            CustomIcon = SceneObject.Get<NPCSpecialBuilding>() is { } building
                && databaseManager.GetInfo<NPCInfo>(building.NpcType)?.GetInteractIcon() is { } icon ? Icons.Get(icon) : null,
        },
    ];
}
