using Drelan.Kesh.Mission.PlayerManager;
using Drelan.SelectiveStrings;
using Slot = Drelan.Kesh.Mission.PlayerManager.ModelSubmeshSlot;

namespace Drelan.Kesh.Content.Puppets;

/// <summary>Maps the clothes and looks that players can have to pieces of the human figure.</summary>
public static class PlayerWardrobe
{
    public static readonly Wardrobe All = new()
    {
        Clothes =
        [
            new(EquipmentNames.BoarSkinPants, ["BoarPants"], [Slot.Thigh, Slot.Knees, Slot.Shins1]),
            new(EquipmentNames.MooseSkinPants, ["MoosePants"], [Slot.Thigh, Slot.Knees, Slot.Shins1]),
            new(EquipmentNames.Shirt, ["Shirt", "Belt"], [Slot.Body, Slot.Forearm1, Slot.Forearm2]),
            new(EquipmentNames.FoxskinVest, ["FoxskinVest"], [Slot.Body, Slot.Forearm1, Slot.Forearm2]),
            new(EquipmentNames.VolkolakArmor, ["VolkolakArmor"], [Slot.Body, Slot.Forearm1, Slot.Forearm2]),
            new(EquipmentNames.Shoes, ["Shoes"], [Slot.Feet]),
            new(EquipmentNames.BastShoes, ["BastShoes"], [Slot.Feet, Slot.Shins2]),
            new(EquipmentNames.TsytsohaLeatherShoes, ["TsytsohaShoes"], [Slot.Feet, Slot.Shins2]),
            new(EquipmentNames.DeerHelmet, ["DeerHelmet"], [Slot.Hat]),
            new(EquipmentNames.WolfHelmet, ["WolfHelmet"], [Slot.Hat]),
            new(EquipmentNames.CapGlasses, ["Goggles"], [Slot.Glasses]),
            new(EquipmentNames.HareGloves, ["HareGloves"], [Slot.Hands]),
            new(EquipmentNames.LeatherGloves, ["LeatherGloves"], [Slot.Hands]),
        ],
        Customizations =
        [
            new(CustomizationType.Hair1, ["BowlHair"], [Slot.Hair]),
            new(CustomizationType.Hair2Bogatyr, ["CurlyHair"], [Slot.Hair]),
            new(CustomizationType.Hair3Viking, ["NorthmansPlait"], [Slot.Hair]),
            new(CustomizationType.Hair4Minstrel, ["PageBoy"], [Slot.Hair]),
            new(CustomizationType.Hair5Soldier, ["CroppedHair"], [Slot.Hair]),
            new(CustomizationType.Hair6Prince, ["LongHair"], [Slot.Hair]),
            new(CustomizationType.HairSparta, ["Crest"], [Slot.Hair]),
            new(CustomizationType.HairRusalka, ["RiverHair"], [Slot.Hair]),
            new(CustomizationType.FaceHairDefault, [], [Slot.FaceVegetation]),
            new(CustomizationType.FaceHairBogatyr1, ["FullBeard"], [Slot.FaceVegetation]),
            new(CustomizationType.FaceHairMiller1, ["Whiskers"], [Slot.FaceVegetation]),
            new(CustomizationType.FaceHairSerf1, ["ShaggyBeard"], [Slot.FaceVegetation]),
            new(CustomizationType.FaceHairSoldier1, ["Moustache"], [Slot.FaceVegetation]),
            new(CustomizationType.FaceHairViking1, ["PlaitedBeard"], [Slot.FaceVegetation]),
            new(CustomizationType.FaceHairSmith1, ["ShortBeard"], [Slot.FaceVegetation]),
            new(CustomizationType.FaceHairSparta, ["PointedBeard"], [Slot.FaceVegetation]),
            new(CustomizationType.FaceHairWizard1, ["LongBeard"], [Slot.FaceVegetation]),
            new(CustomizationType.Glasses1, ["RoundGlasses"], [Slot.Glasses]),
            new(CustomizationType.GlassesScribe, ["ScribesGlasses"], [Slot.Glasses]),
            new(CustomizationType.NoGlasses, [], [Slot.Glasses]),
        ],
        DefaultClothes =
        [
            new("LinenShirt", Slot.Body),
            new("LinenTrousers", Slot.Thigh),
            new("BareFeet", Slot.Feet),
            new("Hands", Slot.Hands),
            new("Face", Slot.Skin),
        ],
        AvailableSkinColors = [.. ((string[])["#f2a67a", "#f9c4a0", "#e29064", "#c87a4c", "#935634", "#613a25"]).Select(Color.Hex)],
    };
}
