using Drelan.Kesh.Global.Network;

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>A player's look apart from his clothes, and the looks that he owns.</summary>
[NetworkType(237)]
public sealed class CustomizationState
{
    public List<string> UnlockedCustomizations =
    [
        "Items/Customization/HairPaint/Paint1",
        "Items/Customization/Hair/Hair_1",
        "Items/Customization/Glasses/Glasses1",
        "Items/Customization/FaceHair/Default",
        "Items/Customization/HairPaint/Paint2",
        "Items/Customization/HairPaint/Paint3",
        "Items/Customization/HairPaint/Paint4",
        "Items/Customization/HairPaint/Paint5",
        "Items/Customization/HairPaint/FacePaint1",
        "Items/Customization/HairPaint/FacePaint2",
        "Items/Customization/HairPaint/FacePaint3",
        "Items/Customization/HairPaint/FacePaint4",
        "Items/Customization/HairPaint/FacePaint5",
    ];

    public Dictionary<ModelSubmeshSlot, string>? Customizations = new()
    {
        [ModelSubmeshSlot.Hair] = "Items/Customization/Hair/Hair_1",
        [ModelSubmeshSlot.FaceVegetation] = "Items/Customization/FaceHair/Default",
    };

    /// <summary>Index in the wardrobe's list of skin colours.</summary>
    public int SkinColor;

    public string? HairColor = "Items/Customization/HairPaint/Paint1";
    public string? FaceVegetationColor = "Items/Customization/HairPaint/FacePaint1";
}
