using Drelan.Kesh.Mission.PlayerManager;
using static Drelan.Kesh.Mission.PlayerManager.ModelSubmeshSlot;

namespace Drelan.Kesh.Content.Player;

/// <summary>What a player can wear, as pieces of the human figure.</summary>
public static class Wardrobes
{
    public static readonly Wardrobe Player = new()
    {
        AvailableSkinColors = [.. new[] { "F2C9A5", "E3AE86", "C98F68", "A06E4C", "7A5038", "F7DCC4" }.Select(Color.Hex)],
        DefaultClothes =
        [
            new("MansHead", Skin), new("MansEyes", Skin), new("MansBrows", Skin), new("MansMouth", Skin), new("Hands", Hands),
            new("Undershirt", ModelSubmeshSlot.Body), new("Belt", ModelSubmeshSlot.Body), new("Trousers", Thigh),
        ],
        DefaultCustomizations = [],
        Clothes =
        [
            Worn("Body/Shirt", ["Shirt", "Belt"], ModelSubmeshSlot.Body),
            Worn("Body/Foxskin_Vest", ["Undershirt", "Vest", "LeatherBelt"], ModelSubmeshSlot.Body),
            Worn("Body/Volkolak_Armor", ["Undershirt", "Coat", "CoatBelt"], ModelSubmeshSlot.Body, Forearm1),
            Worn("Pants/Boar_Skin_Pants", ["Trousers"], Thigh, Knees),
            Worn("Pants/Moose_Skin_Pants", ["Trousers"], Thigh, Knees),
            Worn("Boots/Bast_Shoes", ["BastShoes"], Feet, Shins1),
            Worn("Boots/Shoes", ["Boots"], Feet, Shins1),
            Worn("Boots/Tsytsoha_Leather_Shoes", ["Boots"], Feet, Shins1),
            Worn("Cap/Deer_Helmet", ["FurHat"], Hat),
            Worn("Cap/Wolf_Helmet", ["FurHat"], Hat),
            Worn("Cap/Glasses", [], Glasses),
            Worn("Gloves/Hare", ["Hands"], Hands),
            Worn("Gloves/Leather", ["Hands"], Hands),
        ],
        Customizations =
        [
            Look("Hair/Hair_1", Hair, "BowlHair"), Look("Hair/Hair_2_Bogatyr", Hair, "CroppedHair"), Look("Hair/Hair_3_Viking", Hair, "Braid"),
            Look("Hair/Hair_4_Minstrel", Hair, "LongHair"), Look("Hair/Hair_5_Soldier", Hair, "CroppedHair"), Look("Hair/Hair_6_Prince", Hair, "BowlHair"),
            Look("Hair/Hair_Sparta", Hair, "Forelock"), Look("Hair/Hair_Rusalka", Hair, "LongHair"),
            Look("FaceHair/Default", FaceVegetation), Look("FaceHair/Bogatyr_1", FaceVegetation, "FullBeard"),
            Look("FaceHair/Miller_1", FaceVegetation, "Moustache"), Look("FaceHair/Serf_1", FaceVegetation, "ShortBeard"),
            Look("FaceHair/Soldier_1", FaceVegetation, "Moustache"), Look("FaceHair/Viking_1", FaceVegetation, "LongBeard"),
            Look("FaceHair/Smith_1", FaceVegetation, "ShortBeard"), Look("FaceHair/Sparta", FaceVegetation, "FullBeard"),
            Look("FaceHair/Wizard_1", FaceVegetation, "LongBeard"),
            Look("Glasses/NoGlasses", Glasses), Look("Glasses/Glasses1", Glasses), Look("Glasses/Scribe", Glasses),
        ],
    };

    private static ClothesSubmeshInfo Worn(string name, IReadOnlyList<string> pieces, params ModelSubmeshSlot[] slots) =>
        new($"Items/Equipment/{name}", pieces, slots);

    private static CustomizationSubmeshInfo Look(string name, ModelSubmeshSlot slot, params string[] pieces) =>
        new($"Items/Customization/{name}", pieces, [slot]);
}
