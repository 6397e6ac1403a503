using Drelan.Kesh.Mission.Effects;
using Drelan.Kesh.Mission.PlayerStats;
using Drelan.Kesh.Mission.Quest.Track;
using Drelan.Kesh.Mission.Terrain;

namespace Drelan.SelectiveStrings;

/// <summary>
/// The tags that name the records of the content, by category. Tags are case-sensitive. A tag that contains "None" means that
/// nothing is chosen, and needs no record. Some categories contain a tag twice.
/// </summary>
public static class SelectiveStringTagsContainer
{
    public const string DefaultCurrency = "Currency/Money";
    public const string Gems = "Currency/Gems";
    public const string Level = "Currency/Level";
    public const string QuestDistanceTasks = "Quest/Task/Distance";

    public static IReadOnlyList<string> NPC { get; } = [];

    public static IReadOnlyList<string> Boss { get; } = [];

    public static IReadOnlyList<string> Vehicle { get; } = [];

    public static IReadOnlyList<string> Clothes { get; } = [];

    public static IReadOnlyList<string> CameraBehaviour { get; } =
    [
        CameraBehaviourNames.ThirdPersonCameraName, CameraBehaviourNames.ThirdPersonCarCameraName,
        CameraBehaviourNames.DialogCameraName, CameraBehaviourNames.FreeFallCameraName,
    ];

    public static IReadOnlyList<string> ThirdPersonCameraConfig { get; } = TagsOf(typeof(ThirdPersonCameraConfigType));

    public static IReadOnlyList<string> SoundTypes { get; } = TagsOf(typeof(SoundType));

    public static IReadOnlyList<string> LootTypes { get; } = TagsOf(typeof(LootType));

    public static IReadOnlyList<string> ConsumableTypes { get; } = TagsOf(typeof(ConsumableType));

    public static IReadOnlyList<string> FoodTypes { get; } = TagsOf(typeof(FoodType));

    public static IReadOnlyList<string> WeaponTypes { get; } = TagsOf(typeof(WeaponType));

    public static IReadOnlyList<string> Quests { get; } = TagsOf(typeof(QuestName));

    public static IReadOnlyList<string> QuestTasks { get; } = [QuestDistanceTasks];

    public static IReadOnlyList<string> QuestReward { get; } = [Gems];

    public static IReadOnlyList<string> TrackedElement { get; } = TrackedElements();

    public static IReadOnlyList<string> EquipmentTypes { get; } = TagsOf(typeof(EquipmentNames));

    public static IReadOnlyList<string> CustomizationTypes { get; } = TagsOf(
        typeof(CustomizationType),
        (28, CustomizationType.Glasses1), (30, CustomizationType.FaceHairDefault),
        (31, CustomizationType.Paint1), (32, CustomizationType.Hair1));

    public static IReadOnlyList<string> InteractMenuOptions { get; } =
        [.. TagsOf(typeof(InteractOptionName)).Where(tag => tag != InteractOptionName.More)];

    public static IReadOnlyList<string> LootMenuOptions { get; } = TagsOf(typeof(LootOptionName));

    public static IReadOnlyList<string> AccessoriesTypes { get; } = TagsOf(typeof(AccessoryType));

    public static IReadOnlyList<string> ResourceItemsTypes { get; } = TagsOf(typeof(ResourceType));

    public static IReadOnlyList<string> InactiveSourcesTypes { get; } = TagsOf(typeof(InactiveSourceType));

    public static IReadOnlyList<string> RefreshableSources { get; } = TagsOf(typeof(RefreshableSourceName));

    public static IReadOnlyList<string> NotRefreshableSources { get; } = TagsOf(typeof(NotRefreshableSourceName));

    public static IReadOnlyList<string> CraftSchemes { get; } = TagsOf(typeof(CraftType));

    public static IReadOnlyList<string> CulinaryRecipes { get; } = [.. CraftSchemes.SkipWhile(tag => tag != CraftType.FriedFish)];

    public static IReadOnlyList<string> BoundaryPostUpgradeLevels { get; } = TagsOf(typeof(BoundaryPostUpgradeLevel));

    public static IReadOnlyList<string> BuildingTypes { get; } = TagsOf(typeof(BuildingType));

    public static IReadOnlyList<string> BossesNames { get; } = TagsOf(typeof(BossName));

    public static IReadOnlyList<string> PetTypes { get; } = TagsOf(typeof(PetType));

    public static IReadOnlyList<string> NPCNames { get; } = [.. TagsOf(typeof(NPCName)), .. TagsOf(typeof(SpecialistNPCType))];

    public static IReadOnlyList<string> EmotionTypes { get; } = TagsOf(typeof(SocialAnimType));

    public static IReadOnlyList<string> SkillsNames { get; } = TagsOf(typeof(SkillName));

    public static IReadOnlyList<string> ColdTriggerTypes { get; } = TagsOf(typeof(ColdTriggerType));

    public static IReadOnlyList<string> FatigueTriggerTypes { get; } = TagsOf(typeof(FatigueTriggerType));

    public static IReadOnlyList<string> SpecialistNPCTypes { get; } = TagsOf(typeof(SpecialistNPCType));

    public static IReadOnlyList<string> PlayerStats { get; } = TagsOf(typeof(PlayerStatType));

    public static IReadOnlyList<string> PlayerStatModifiers { get; } =
        TagsOf(typeof(PlayerStatModifierName), (137, PlayerStatModifierName.AttackSpeedDebuffWeak));

    public static IReadOnlyList<string> Biome { get; } = TagsOf(typeof(BiomeNames));

    public static IReadOnlyList<string> EffectsTypes { get; } = TagsOf(typeof(EffectType));

    public static IReadOnlyList<string> LoadingPreview { get; } = TagsOf(typeof(LoadingPreviewName));

    public static IReadOnlyList<string> DialogsNames { get; } = TagsOf(typeof(DialogName));

    public static IReadOnlyList<string> LootUnitItem { get; } =
    [
        .. WeaponTypes.Where(tag => tag != WeaponType.Fist),
        ResourceType.Grass, ResourceType.Stone, ResourceType.Log, ResourceType.Rope, ResourceType.FoxSkin,
        ResourceType.DeerSkin, ResourceType.MooseSkin, ResourceType.TsytsokhaSkin, ResourceType.WolfSkin,
        ResourceType.VolkolakHide, ResourceType.BoarTusks, ResourceType.BoarSkin, ResourceType.HareSkin,
        ResourceType.Feathers, ResourceType.Bones, ResourceType.Amber, ResourceType.Flint, ResourceType.Stick,
        ResourceType.Log, ResourceType.Fangs, ResourceType.ElkAntler, ResourceType.Moss, ResourceType.Mold,
        ResourceType.Plank, ResourceType.Scales, ResourceType.Flower, ResourceType.Dandelion, ResourceType.Bell,
        ResourceType.Fern, ResourceType.Trollius, ResourceType.Kandyk, ResourceType.Plantago, ResourceType.SquirrelSkin,
        ConsumableType.Crayfish, ConsumableType.Grasshopper, ConsumableType.WildOnion, ConsumableType.Amanita,
        ConsumableType.Honey, ConsumableType.Honeysuckle, ConsumableType.Pinenut, ConsumableType.Wolfberry,
        ConsumableType.Strawberry, ConsumableType.HoneyMushroom, ConsumableType.MushroomWhite, ConsumableType.Champignon,
        ConsumableType.BoletuMushroom, ConsumableType.HealingInfusion, ConsumableType.WolfMeat, ConsumableType.SquirrelMeat,
        ConsumableType.MooseMeat, ConsumableType.BoarMeat, ConsumableType.DuckMeat, ConsumableType.DeerMeat,
        ConsumableType.FoxMeat, ConsumableType.HareMeat, ConsumableType.Fish,
    ];

    public static IReadOnlyList<string> MobTypes { get; } = TagsOf(typeof(MobType));

    public static IReadOnlyList<string> MobBehaviours { get; } = TagsOf(typeof(MobBehaviourName));

    public static IReadOnlyList<string> TerrainTreeTypes { get; } = TagsOf(typeof(TerrainTreeType), (27, TerrainTreeType.BoulderMossy));

    public static IReadOnlyList<string> TrashObjectTypes { get; } = TagsOf(typeof(TrashObjectType));

    public static IReadOnlyList<string> TutorialUIElements { get; } = TagsOf(typeof(TutorialUIElementName));

    public static IReadOnlyList<string> TutorialSteps { get; } = TagsOf(typeof(TutorialStepName), (3, TutorialStepName.CameraRotate));

    public static IReadOnlyList<string> TutorialScenarioElementIdentificators { get; } = TagsOf(typeof(ScenarioElementName));

    public static IReadOnlyList<string> TargetMarkNames { get; } = TagsOf(typeof(TargetMarkType));

    public static IReadOnlyList<string> MobEventNames { get; } = TagsOf(typeof(MobEventName));

    public static IReadOnlyList<string> MainQuestState { get; } = TagsOf(typeof(MainQuestStateName));

    /// <summary>Returns the tags of a category, or null if there is no such category.</summary>
    public static IReadOnlyList<string>? Find(string category) =>
        typeof(SelectiveStringTagsContainer).GetProperty(category)?.GetValue(null) as IReadOnlyList<string>;

    /// <summary>Returns the constants of a class in the order of their declaration.</summary>
    /// <param name="repeats">Tags to insert a second time, with their positions in ascending order.</param>
    private static IReadOnlyList<string> TagsOf(Type constants, params (int Row, string Tag)[] repeats)
    {
        var tags = constants.GetFields()
            .OrderBy(field => field.MetadataToken)
            .Select(field => (string)field.GetRawConstantValue()!)
            .ToList();
        foreach (var (row, tag) in repeats)
            tags.Insert(row, tag);
        return tags;
    }

    /// <summary>Returns the names of the elements that quests can highlight, and one more that the enum does not contain.</summary>
    private static IReadOnlyList<string> TrackedElements()
    {
        var names = Enum.GetNames<TrackUIElement>().ToList();
        names.Insert((int)TrackUIElement.BuildChooseButtonTrack, "InventoryButtonTrack");
        return names;
    }
}
