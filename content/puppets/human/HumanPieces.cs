using System.Numerics;

namespace Drelan.Kesh.Content.Puppets;

/// <summary>Adds one piece to a body of any size.</summary>
/// <param name="girth">How stout the body is; 1 is slim.</param>
internal delegate void Piece(FigureBuilder mesh, Rig rig, float girth);

/// <summary>All body parts, hairstyles, clothes and tools of people, by name.</summary>
internal static class HumanPieces
{
    /// <summary>The pieces in the order in which they are built.</summary>
    public static readonly IReadOnlyDictionary<string, Piece> All = new Dictionary<string, Piece>
    {
        ["Face"] = Bodies.Face,
        ["MansHead"] = Bodies.MansHead,
        ["WomansHead"] = Bodies.WomansHead,
        ["MansEyes"] = Bodies.MansEyes,
        ["WomansEyes"] = Bodies.WomansEyes,
        ["MansBrows"] = Bodies.MansBrows,
        ["WomansBrows"] = Bodies.WomansBrows,
        ["MansMouth"] = Bodies.MansMouth,
        ["WomansMouth"] = Bodies.WomansMouth,
        ["Hands"] = Bodies.Hands,
        ["Torso"] = Bodies.Torso,
        ["Arms"] = Bodies.Arms,
        ["Legs"] = Bodies.Legs,
        ["BowlHair"] = Hairstyles.Bowl,
        ["CroppedHair"] = Hairstyles.Crop,
        ["LongHair"] = Hairstyles.Long,
        ["Braid"] = Hairstyles.Braid,
        ["Forelock"] = Hairstyles.Forelock,
        ["CurlyHair"] = MoreHair.CurlyHair,
        ["NorthmansPlait"] = MoreHair.NorthmansPlait,
        ["PageBoy"] = MoreHair.PageBoy,
        ["Crest"] = MoreHair.Crest,
        ["RiverHair"] = MoreHair.RiverHair,
        ["ShaggyBeard"] = Beards.Shaggy,
        ["PlaitedBeard"] = Beards.Plaited,
        ["Whiskers"] = Beards.Whiskers,
        ["PointedBeard"] = Beards.Pointed,
        ["Moustache"] = Beards.OnlyMoustache,
        ["ShortBeard"] = Beards.Short,
        ["FullBeard"] = Beards.Full,
        ["LongBeard"] = Beards.LongBeard,
        ["Shirt"] = Shirts.Shirt,
        ["Undershirt"] = Shirts.Undershirt,
        ["Blouse"] = Shirts.Blouse,
        ["WideSleeves"] = Shirts.WideSleeves,
        ["Dress"] = Shirts.Dress,
        ["Sarafan"] = Shirts.Sarafan,
        ["Trousers"] = Legwear.Trousers,
        ["BastShoes"] = Legwear.BastShoes,
        ["Boots"] = Legwear.Boots,
        ["Belt"] = OverClothes.Belt,
        ["CoatBelt"] = OverClothes.CoatBelt,
        ["LeatherBelt"] = OverClothes.LeatherBelt,
        ["Apron"] = OverClothes.Apron,
        ["Vest"] = OverClothes.Vest,
        ["Coat"] = OverClothes.Coat,
        ["Cloak"] = OverClothes.Cloak,
        ["Satchel"] = OverClothes.Satchel,
        ["Quiver"] = OverClothes.Quiver,
        ["Beads"] = OverClothes.Beads,
        ["FurHat"] = Hats.FurHat,
        ["FeltHat"] = Hats.FeltHat,
        ["Kerchief"] = Hats.Kerchief,
        ["Wreath"] = Hats.Wreath,
        ["Kokoshnik"] = Hats.Kokoshnik,
        ["Axe"] = VillageTools.SmallAxe,
        ["BigAxe"] = VillageTools.BigAxe,
        ["Ladle"] = VillageTools.Ladle,
        ["Bow"] = VillageTools.Bow,
        ["Shield"] = VillageTools.Shield,
        ["VelesHead"] = Veles.VelesHead,
        ["Robe"] = Veles.Robe,
        ["BoneNecklace"] = Veles.BoneNecklace,
        ["Staff"] = Veles.Staff,
        ["MossyBeard"] = Veles.MossyBeard,
        ["ImpsHead"] = Imps.ImpsHead,
        ["ImpsBody"] = Imps.ImpsBody,
        ["ImpsTail"] = Imps.ImpsTail,
        ["Fork"] = Imps.Fork,
        ["Vizuv"] = Vizuv.Whole,
        ["Utopec"] = Utopec.Build,
        ["Volkolak"] = Volkolak.Build,
        ["Tsytsoha"] = Tsytsoha.Build,
        ["Pushchevik"] = Pushchevik.Build,
        ["Baga"] = Baga.Build,
        ["Anchor"] = Vizuv.Anchor,
        ["BareFeet"] = HuntersClothes.BareFeet,
        ["LinenTrousers"] = HuntersClothes.LinenTrousers,
        ["BoarPants"] = HuntersClothes.BoarPants,
        ["MoosePants"] = HuntersClothes.MoosePants,
        ["LinenShirt"] = HuntersClothes.LinenShirt,
        ["FoxskinVest"] = HuntersClothes.FoxskinVest,
        ["VolkolakArmor"] = HuntersClothes.VolkolakArmor,
        ["Shoes"] = HuntersClothes.Shoes,
        ["TsytsohaShoes"] = HuntersClothes.TsytsohaShoes,
        ["HareGloves"] = HuntersClothes.HareGloves,
        ["LeatherGloves"] = HuntersClothes.LeatherGloves,
        ["DeerHelmet"] = Helmets.DeerHelmet,
        ["WolfHelmet"] = Helmets.WolfHelmet,
        ["Goggles"] = Helmets.Goggles,
        ["RoundGlasses"] = Helmets.RoundGlasses,
        ["ScribesGlasses"] = Helmets.ScribesGlasses,
    };

    private static readonly HashSet<string> hair =
        ["BowlHair", "CroppedHair", "LongHair", "Braid", "Forelock", "CurlyHair", "NorthmansPlait", "PageBoy", "Crest", "RiverHair"];

    /// <summary>The lower edges of hats, as seen from the joint of a head of common size.</summary>
    private static readonly Dictionary<string, (float Y, float Z, float HalfWidth, float HalfDepth, float Tilt)> brims = new()
    {
        ["FurHat"] = (0.192f, -0.024f, 0.120f, 0.126f, 0.105f),
        ["FeltHat"] = (0.200f, -0.028f, 0.120f, 0.126f, 0.123f),
        ["Kerchief"] = (0.100f, -0.022f, 0.117f, 0.100f, 0.95f),
        ["DeerHelmet"] = (0.135f, -0.018f, 0.118f, 0.114f, 0.62f),
        ["WolfHelmet"] = (0.040f, -0.042f, 0.120f, 0.112f, 0.9f),
    };

    /// <summary>How far clothes push a beard forward, in metres. Other clothes have collars into which it is tucked.</summary>
    private static readonly Dictionary<string, float> chests = new()
    {
        ["LinenShirt"] = 0.035f, ["Shirt"] = 0.035f, ["FoxskinVest"] = 0.055f, ["VolkolakArmor"] = 0.075f,
    };

    public static bool IsHair(string piece) => hair.Contains(piece);

    /// <summary>Returns the lower edge of the hat among these pieces, or null if no piece covers hair.</summary>
    public static Brim? BrimOf(IReadOnlySet<string> pieces, Rig rig)
    {
        var size = rig.HeadScale;
        foreach (var (hat, (y, z, halfWidth, halfDepth, tilt)) in brims)
            if (pieces.Contains(hat))
                return new(rig[Bones.Head] + new Vector3(0, y, z) * size, halfWidth * size, halfDepth * size, tilt);
        return null;
    }

    /// <summary>Returns how far forward a long beard has to hang to lie on these clothes, in metres.</summary>
    public static float ChestPadding(IReadOnlySet<string> pieces) =>
        pieces.Select(piece => chests.GetValueOrDefault(piece)).DefaultIfEmpty().Max();
}
