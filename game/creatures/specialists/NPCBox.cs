using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.NPC;

/// <param name="ItemAmountMax">May come, too.</param>
public readonly record struct NPCBoxRewardInfo(string ItemType, int ItemAmountMin, int ItemAmountMax);

/// <summary>On the box of a specialist, into which he puts things for everybody.</summary>
public sealed class NPCBox : BoxController
{
    [Inject] private readonly IDatabaseManager databaseManager = null!;

    public float FillIntervalMin { get; set; } = 120;

    public float FillIntervalMax { get; set; } = 120;

    /// <summary>A row for each level. He puts in something of his own row and of all below it.</summary>
    public IReadOnlyList<IReadOnlyList<NPCBoxRewardInfo>> LevelsRewards { get; set; } = [];

    /// <summary>Seconds until the next gift, by chance.</summary>
    public float FillInterval => FillIntervalMin + (FillIntervalMax - FillIntervalMin) * Engine.Random.NextSingle();

    /// <summary>Beside a chest one knows it by the sign of its owner.</summary>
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
