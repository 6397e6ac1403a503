using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.Quest;

/// <summary>So much of something that the content names.</summary>
public abstract record Unit
{
    public abstract string GetName();

    public abstract int GetValue();
}

/// <summary>What a quest counts. Its names are unique within the quest.</summary>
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

/// <summary>What a quest gives: a recipe or a building plan, known once it is done, or things and gems, to be claimed.</summary>
/// <param name="Value">How many; of no meaning for recipes and plans.</param>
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
