using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>Shows an avatar's clothes and colours, in the normal material or in that of a spirit.</summary>
public sealed class AvatarLooks : Component, ISubBean
{
    private PlayerClothesHelper clothes = null!;

    public Material MainMaterial { get; set; } = new();

    public Material SpiritMaterial { get; set; } = new() { Colour = Color.Hex("9FD3E6").WithAlpha(0.8f), Faded = true, Glow = 0.35f };

    /// <summary>Dresses the avatar in clothes and other wearable items, given by their tags.</summary>
    public void DressModel(IEnumerable<string> clothesEquipment) => clothes.Dress(clothesEquipment);

    public void SetCustomizations(IReadOnlyCollection<string>? customizations)
    {
        if (customizations is { Count: > 0 })
            clothes.SelectCustomizations(customizations);
        else
            clothes.ResetCustomization(equipDefault: true);
    }

    /// <summary>Applies a look. Values that the figure doesn't have are ignored, as the look may come from another player.</summary>
    public void Apply(CustomizationState look)
    {
        clothes.SetSkinColor(look.SkinColor);
        clothes.SetHairColor(look.HairColor);
        clothes.SetFaceVegetationColor(look.FaceVegetationColor);
        if (look.Customizations is { } customizations)
            SetCustomizations(customizations.Values);
    }

    public void ClothesMaterial(bool spirit) => ClothesMaterial(spirit ? SpiritMaterial : MainMaterial);

    public void ClothesMaterial(Material material)
    {
        foreach (var renderer in SceneObject.AllBelow<PuppetRenderer>(inactiveToo: true))
            renderer.Material = material;
        foreach (var renderer in SceneObject.AllBelow<MeshRenderer>(inactiveToo: true))
            renderer.Material = material;
    }

    protected override void OnCreated() => clothes = SceneObject.Get<PlayerClothesHelper>()!;
}
