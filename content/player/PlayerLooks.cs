using Drelan.Kesh.Mission.Customization;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Player;

/// <summary>Hair, beards, glasses and paints that players can choose. Their meshes are in the player's wardrobe.</summary>
public static class PlayerLooks
{
    /// <summary>Looks that players can't choose for a new character, but get later in the game.</summary>
    private static readonly HashSet<string> rare =
    [
        CustomizationType.Hair3Viking, CustomizationType.HairSparta, CustomizationType.HairRusalka, CustomizationType.FaceHairViking1,
        CustomizationType.FaceHairSmith1, CustomizationType.FaceHairSparta, CustomizationType.FaceHairWizard1,
        CustomizationType.GlassesScribe,
    ];

    public static IReadOnlyList<CustomizationItem> All { get; } =
    [
        .. Of(ModelSubmeshSlot.Hair, "hair-strands:wood",
            CustomizationType.Hair1, CustomizationType.Hair2Bogatyr, CustomizationType.Hair3Viking, CustomizationType.Hair4Minstrel,
            CustomizationType.Hair5Soldier, CustomizationType.Hair6Prince, CustomizationType.HairSparta, CustomizationType.HairRusalka),
        .. Of(ModelSubmeshSlot.FaceVegetation, "beard:wood",
            CustomizationType.FaceHairDefault, CustomizationType.FaceHairBogatyr1, CustomizationType.FaceHairMiller1,
            CustomizationType.FaceHairSerf1,
            CustomizationType.FaceHairSoldier1, CustomizationType.FaceHairViking1, CustomizationType.FaceHairSmith1,
            CustomizationType.FaceHairSparta, CustomizationType.FaceHairWizard1),
        .. Of(ModelSubmeshSlot.Glasses, "spectacles:iron", CustomizationType.Glasses1, CustomizationType.GlassesScribe,
            CustomizationType.NoGlasses),

        // Chestnut, black, straw, copper, silver.
        .. Paints(ModelSubmeshSlot.Hair,
            (CustomizationType.Paint1, "#8a5a30"), (CustomizationType.Paint2, "#2e2622"), (CustomizationType.Paint3, "#d9b25f"),
            (CustomizationType.Paint4, "#b5532a"), (CustomizationType.Paint5, "#b9b7b0")),
        .. Paints(ModelSubmeshSlot.FaceVegetation,
            (CustomizationType.FacePaint1, "#8a5a30"), (CustomizationType.FacePaint2, "#2e2622"), (CustomizationType.FacePaint3, "#d9b25f"),
            (CustomizationType.FacePaint4, "#b5532a"), (CustomizationType.FacePaint5, "#b9b7b0")),
    ];

    private static IEnumerable<CustomizationItem> Of(ModelSubmeshSlot slot, string icon, params string[] tags) =>
        tags.Select(tag =>
            new CustomizationItem(tag, slot) { Title = tag, Icon = icon, AvailableInFirstCustomization = !rare.Contains(tag) });

    private static IEnumerable<CustomizationItem> Paints(ModelSubmeshSlot slot, params (string Tag, string Colour)[] paints) =>
        paints.Select(paint => new CustomizationItem(paint.Tag, slot)
        {
            Paint = true, Color = Color.Hex(paint.Colour), Title = paint.Tag,
            Icon = slot == ModelSubmeshSlot.Hair ? "hair-strands:dyed" : "beard:dyed", AvailableInFirstCustomization = true,
        });
}
