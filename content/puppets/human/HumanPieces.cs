namespace Drelan.Kesh.Content.Puppets;

/// <summary>Builds one piece onto a body of any size.</summary>
/// <param name="girth">How stout the body is; 1 is slim.</param>
internal delegate void Piece(FigureBuilder mesh, Rig rig, float girth);

/// <summary>Everything that people can be made of and wear, by name.</summary>
internal static class HumanPieces
{
    /// <summary>In the order in which they are built.</summary>
    public static readonly IReadOnlyDictionary<string, Piece> All = new Dictionary<string, Piece>
    {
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
        ["Axe"] = HandItems.SmallAxe,
        ["BigAxe"] = HandItems.BigAxe,
        ["Ladle"] = HandItems.Ladle,
        ["Bow"] = HandItems.Bow,
        ["Shield"] = HandItems.Shield,
    };
}
