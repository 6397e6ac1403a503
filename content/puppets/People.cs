using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Puppets;

/// <summary>The figures of players, villagers and named folklore characters.</summary>
public static class People
{
    private static readonly string[] man = ["Face", "Hands"];
    private static readonly string[] woman = ["WomansHead", "WomansEyes", "WomansBrows", "WomansMouth", "Hands"];

    /// <summary>The figure of players in their first clothes. <see cref="PlayerWardrobe"/> dresses it.</summary>
    public static readonly Human Player = new("Player")
    {
        Pieces = [.. PlayerWardrobe.All.DefaultClothes.Select(piece => piece.Submesh), "BowlHair"],
        Tints = Tints("#f2a67a", "#8a5a30", "#f3ecdc", "#5f6f8a", "#6b4427", "#b5281f", "#4a7a9a"),
    };

    public static readonly Human Cook = new("Cook", Rig.Human(0.74f, 0.57f, 0.53f, 0.205f, 0.105f, 1.2f), 1.28f)
    {
        Pieces = [.. woman, "Blouse", "Sarafan", "Apron", "Kerchief", "Boots", "Ladle"],
        Tints = Tints("#f6ac88", "#8a5a30", "#f6f0e2", "#3f6f8f", "#6b4427", "#c8322a", "#5a4632"),
    };

    public static readonly Human Hunter = new("Hunter", Rig.Human(0.84f, 0.56f, 0.56f))
    {
        Pieces = [.. man, "Undershirt", "Vest", "CoatBelt", "Trousers", "Boots", "FurHat", "CroppedHair", "Moustache", "ShortBeard",
            "Quiver", "Bow"],
        Tints = Tints("#e29064", "#4a3222", "#d6d3b4", "#4f6141", "#6f5034", "#8a3a22", "#4b6a4a"),
    };

    public static readonly Human Woodman = new("Woodman", Rig.Human(0.82f, 0.60f, 0.57f, 0.215f, 0.105f, 1.15f), 1.2f)
    {
        Pieces = [.. man, "Undershirt", "Coat", "CoatBelt", "Trousers", "Boots", "FeltHat", "CroppedHair", "FullBeard", "BigAxe"],
        Tints = Tints("#e59669", "#a3502a", "#e9dfc6", "#4a4f5e", "#8c6238", "#9b2f26", "#4a7a9a"),
    };

    /// <summary>A trader with many bags.</summary>
    public static readonly Human Vendor = new("Vendor", Rig.Human(0.78f, 0.58f, 0.54f, 0.20f, 0.10f, 1.18f), 1.22f)
    {
        Pieces = [.. man, "Undershirt", "Vest", "Belt", "Trousers", "Boots", "CroppedHair", "Whiskers", "Satchel", "Quiver", "Beads"],
        Tints = Tints("#e99c6f", "#5b3a26", "#efe4c8", "#7a3340", "#3f5c6b", "#d8a13a", "#5a4632"),
    };

    public static readonly Human Veles = new("Veles", Rig.Human(1.0f, 0.68f, 0.68f, 0.215f, 0.11f, 1.22f), 1.16f)
    {
        Pieces = ["MansHead", "MansMouth", "Hands", "Robe", "WideSleeves", "Belt", "Cloak", "BoneNecklace", "VelesHead", "MossyBeard",
            "LongHair", "Staff"],
        Tints = Tints("#a9a48f", "#8f9a86", "#3a4048", "#3a4048", "#5b4a3a", "#c9a040", "#9dffb0"),
    };

    public static readonly Human Vizuv = new("Vizuv", Rig.Human(0.62f, 0.92f, 0.98f, 0.36f, 0.19f, 2.0f, 0.10f, 0.48f))
    {
        Pieces = ["Vizuv", "Anchor"],
        Tints = Tints("#5f8f7c", "#5a7d38", "#f3ecdc", "#5f6f8a", "#6b4427", "#3f7f86", "#ffdf6a"),
    };

    public static readonly Human Imp = MakeImp("Imp", "#b4482f", "#4a2a22");

    public static readonly Human GreenImp = MakeImp("GreenImp", "#6f8f3c", "#3a3a20");

    /// <summary>Returns the figure of a villager or folklore character by its name in the game, or null if there is none.</summary>
    public static Human? Find(string npc) => npc switch
    {
        SpecialistNPCType.Cook => Cook,
        SpecialistNPCType.Hunter => Hunter,
        SpecialistNPCType.Woodman => Woodman,
        NPCName.Vendor => Vendor,
        NPCName.Veles or NPCName.VelesTable => Veles,
        NPCName.Vizuv or NPCName.VizuvChair => Vizuv,
        NPCName.ImpGreen => GreenImp,
        _ => null,
    };

    /// <param name="colours">Hex colours of skin, hair, cloth, second cloth, leather, accent and eyes. Beards are tinted like hair.</param>
    internal static Color[] Tints(params string[] colours) => [.. colours.Select(Color.Hex), Color.White, Color.Hex(colours[1])];

    private static Human MakeImp(string name, string skin, string fur) =>
        new(name, Rig.Human(0.46f, 0.36f, 0.42f, 0.125f, 0.075f, 1.35f, 0.07f, 0.08f), 0.92f)
        {
            Pieces = ["ImpsHead", "ImpsBody", "Arms", "Hands", "ImpsTail", "Fork"],
            Tints = Tints(skin, fur, skin, fur, fur, "#c23a2a", "#ffd23c"),
        };
}
