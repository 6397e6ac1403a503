using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.Quest;

/// <summary>An amount of something, identified by its name in the content.</summary>
public abstract record Unit
{
    public abstract string GetName();

    public abstract int GetValue();
}

/// <summary>A task of a quest. Its name is unique within the quest.</summary>
public sealed record TaskUnit(
    [property: SelectiveString(
        nameof(SelectiveStringTagsContainer.ResourceItemsTypes), nameof(SelectiveStringTagsContainer.TerrainTreeTypes),
        nameof(SelectiveStringTagsContainer.NotRefreshableSources), nameof(SelectiveStringTagsContainer.QuestTasks),
        nameof(SelectiveStringTagsContainer.MobTypes), nameof(SelectiveStringTagsContainer.SpecialistNPCTypes),
        nameof(SelectiveStringTagsContainer.ConsumableTypes), nameof(SelectiveStringTagsContainer.EquipmentTypes),
        nameof(SelectiveStringTagsContainer.WeaponTypes), nameof(SelectiveStringTagsContainer.BuildingTypes))]
    string Name,
    int Value) : Unit
{
    public override string GetName() => Name;

    public override int GetValue() => Value;
}

/// <summary>A reward of a quest. Players learn recipes and building plans when the quest is completed, and claim items and gems.</summary>
/// <param name="Value">The amount; unused for recipes and plans.</param>
public sealed record RewardUnit(
    [property: SelectiveString(
        nameof(SelectiveStringTagsContainer.WeaponTypes), nameof(SelectiveStringTagsContainer.ResourceItemsTypes),
        nameof(SelectiveStringTagsContainer.ConsumableTypes), nameof(SelectiveStringTagsContainer.AccessoriesTypes),
        nameof(SelectiveStringTagsContainer.EquipmentTypes), nameof(SelectiveStringTagsContainer.CraftSchemes),
        nameof(SelectiveStringTagsContainer.QuestReward), nameof(SelectiveStringTagsContainer.BuildingTypes))]
    string Name,
    int Value = 1) : Unit
{
    public override string GetName() => Name;

    public override int GetValue() => Value;
}
