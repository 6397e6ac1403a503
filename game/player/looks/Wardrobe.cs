namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>A piece of clothing, and the meshes of the figure that show it.</summary>
/// <param name="EquipmentId">Tag of the clothes.</param>
/// <param name="SubmeshList">Names of the meshes that show the clothes.</param>
/// <param name="Slots">The body parts that the clothes cover.</param>
public sealed record ClothesSubmeshInfo(
    [property: SelectiveString("EquipmentTypes")] string EquipmentId, IReadOnlyList<string> SubmeshList,
    IReadOnlyList<ModelSubmeshSlot> Slots);

/// <summary>A hair style, a beard or glasses, and the meshes of the figure that show them.</summary>
public sealed record CustomizationSubmeshInfo(
    [property: SelectiveString("CustomizationTypes")] string CustomizationId, IReadOnlyList<string> SubmeshList,
    IReadOnlyList<ModelSubmeshSlot> Slots);

/// <summary>A mesh that is shown in a slot while nothing covers the slot.</summary>
public sealed record DefaultClothes(string Submesh, ModelSubmeshSlot Slot);

/// <summary>All clothes and looks that human figures can wear. Avatars, previews and other figures share it.</summary>
public sealed record Wardrobe
{
    public IReadOnlyList<ClothesSubmeshInfo> Clothes { get; init; } = [];

    public IReadOnlyList<CustomizationSubmeshInfo> Customizations { get; init; } = [];

    /// <summary>The bare body and what is worn below all clothes.</summary>
    public IReadOnlyList<DefaultClothes> DefaultClothes { get; init; } = [];

    /// <summary>What is shown without any looks: a bald head and a shaven face.</summary>
    public IReadOnlyList<DefaultClothes> DefaultCustomizations { get; init; } = [];

    public IReadOnlyList<Color> AvailableSkinColors { get; init; } = [];
}
