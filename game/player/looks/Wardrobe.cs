namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>A piece of clothing as the figure shows it.</summary>
/// <param name="EquipmentId">Tag of the clothes.</param>
/// <param name="SubmeshList">The figure's pieces that show it.</param>
/// <param name="Slots">What it covers.</param>
public sealed record ClothesSubmeshInfo(string EquipmentId, IReadOnlyList<string> SubmeshList, IReadOnlyList<ModelSubmeshSlot> Slots);

/// <summary>A hair style, a beard or glasses as the figure shows them.</summary>
public sealed record CustomizationSubmeshInfo(string CustomizationId, IReadOnlyList<string> SubmeshList, IReadOnlyList<ModelSubmeshSlot> Slots);

/// <summary>What shows in a slot that nothing covers.</summary>
public sealed record DefaultClothes(string Submesh, ModelSubmeshSlot Slot);

/// <summary>All that a human figure can wear, by tag. Shared by avatars, previews and sleepers.</summary>
public sealed record Wardrobe
{
    public IReadOnlyList<ClothesSubmeshInfo> Clothes { get; init; } = [];

    public IReadOnlyList<CustomizationSubmeshInfo> Customizations { get; init; } = [];

    /// <summary>The bare body and what is worn under everything.</summary>
    public IReadOnlyList<DefaultClothes> DefaultClothes { get; init; } = [];

    /// <summary>A bald head and a shaven face.</summary>
    public IReadOnlyList<DefaultClothes> DefaultCustomizations { get; init; } = [];

    public IReadOnlyList<Color> AvailableSkinColors { get; init; } = [];
}
