namespace Drelan.Kesh.Content.Map;

/// <summary>Drawings of the places of the story, in the style of <see cref="LandmarkSigns"/>.</summary>
internal static class StorySigns
{
    private static readonly Color wood = Color.Hex("B98F62");
    private static readonly Color woodShade = Color.Hex("86633F");
    private static readonly Color dark = Color.Hex("3E3A2C");
    private static readonly Color horn = Color.Hex("E6DBC0");
    private static readonly Color twigs = Color.Hex("8D9A66");
    private static readonly Color twigsShade = Color.Hex("66734A");
    private static readonly Color linen = Color.Hex("F0E6CE");
    private static readonly Color red = Color.Hex("A6281E");

    /// <summary>The temple of the imps: a god made of boards, whose mouth is the entrance.</summary>
    public static void Temple(Sketch s) => s
        .Body(horn, Stroke.Soft(26, 66, 10, 72, 6, 96, 18, 84, 34, 78)).Body(horn, Stroke.Soft(74, 66, 90, 72, 94, 96, 82, 84, 66, 78))
        .Body(wood, Stroke.Sharp(18, 5, 14, 40, 24, 76, 38, 84, 62, 84, 76, 76, 86, 40, 82, 5))
        .Wash(woodShade, Stroke.Sharp(60, 5, 62, 84, 76, 76, 86, 40, 82, 5))
        .Line(Stroke.Sharp(34, 44, 32, 80), 0.8f).Line(Stroke.Sharp(50, 50, 50, 83), 0.8f).Line(Stroke.Sharp(66, 44, 68, 80), 0.8f)
        .Body(dark, Stroke.Soft(32, 5, 30, 26, 38, 38, 50, 41, 62, 38, 70, 26, 68, 5))
        .Line(Stroke.Sharp(36, 34, 40, 26, 44, 37), 1.2f, 1, horn).Line(Stroke.Sharp(56, 37, 60, 26, 64, 34), 1.2f, 1, horn)
        .Line(Stroke.Sharp(24, 62, 36, 56, 44, 58), 1.6f).Line(Stroke.Sharp(76, 62, 64, 56, 56, 58), 1.6f)
        .Line(Stroke.Sharp(34, 52, 38, 52), 2.6f, 1, red).Line(Stroke.Sharp(62, 52, 66, 52), 2.6f, 1, red);

    /// <summary>A camp: a roof of twigs, and smoke.</summary>
    public static void Camp(Sketch s) => s
        .Wash(dark.WithAlpha(0.75f), Stroke.Sharp(12, 8, 30, 52, 58, 52, 46, 8))
        .Body(twigs, Stroke.Sharp(30, 54, 58, 56, 92, 8, 56, 6)).Wash(twigsShade, Stroke.Sharp(54, 6, 62, 30, 92, 8))
        .Line(Stroke.Sharp(12, 6, 31, 56), 1.5f).Line(Stroke.Sharp(42, 46, 64, 10), 0.8f).Line(Stroke.Sharp(52, 50, 78, 10), 0.8f)
        .Line(Stroke.Sharp(6, 6, 26, 13), 1.8f).Line(Stroke.Sharp(26, 5, 7, 14), 1.8f)
        .Line(Stroke.Soft(13, 12, 12, 20, 18, 26), 1.8f, 1, red)
        .Line(Stroke.Soft(18, 34, 12, 48, 24, 62, 16, 78, 26, 94), 1.1f, 0.6f);

    /// <summary>A mill on one leg, with sails of lattice.</summary>
    public static void Mill(Sketch s) => s
        .Line(Stroke.Sharp(34, 5, 50, 24), 1.5f).Line(Stroke.Sharp(66, 5, 50, 24), 1.5f).Line(Stroke.Sharp(50, 5, 50, 24), 2.2f)
        .Body(wood, Stroke.Sharp(33, 22, 33, 60, 50, 76, 67, 60, 67, 22)).Wash(woodShade, Stroke.Sharp(55, 22, 55, 71, 67, 60, 67, 22))
        .Line(Stroke.Sharp(41, 24, 41, 64), 0.7f).Line(Stroke.Sharp(49, 24, 49, 70), 0.7f)
        .Body(linen, Stroke.Sharp(52, 58, 80, 93, 88, 87, 55, 53), 0.8f).Body(linen, Stroke.Sharp(48, 52, 20, 17, 12, 23, 45, 57), 0.8f)
        .Body(linen, Stroke.Sharp(47, 58, 12, 84, 18, 92, 50, 61), 0.8f).Body(linen, Stroke.Sharp(53, 52, 88, 26, 82, 18, 50, 49), 0.8f)
        .Line(Stroke.Sharp(50, 55, 84, 96), 1.3f).Line(Stroke.Sharp(50, 55, 16, 14), 1.3f).Line(Stroke.Sharp(50, 55, 9, 87), 1.3f)
        .Line(Stroke.Sharp(50, 55, 91, 23), 1.3f)
        .Line(Stroke.Sharp(46, 32, 54, 32), 2, 1, red);
}
