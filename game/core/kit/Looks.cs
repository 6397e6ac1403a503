namespace Drelan.Kesh.Common.Kit;

/// <summary>The surfaces that all screens share: boards, cloth, rows, slots and buttons.</summary>
public static class Looks
{
    /// <summary>Background of tools and containers.</summary>
    public static readonly Sprite Board = new Stacked(new ShadowSprite(0.59f, 12, 18, 6), new BoardSprite(Dyes.Oak, 12, planks: 3));

    /// <summary>Small board without planks, for plates and tool bars.</summary>
    public static readonly Sprite Plate = new Stacked(new ShadowSprite(0.59f, 10, 18, 6), new BoardSprite(Dyes.Oak, 10));

    public static readonly Sprite DarkPlate = new BoardSprite(Color.Hex("3A2A1F"), 12);

    /// <summary>Background of menus and speech.</summary>
    public static readonly Sprite Linen = new Stacked(new ShadowSprite(0.51f, 8), new ClothSprite(Dyes.Linen, 8));

    /// <summary>Background of quests and descriptions.</summary>
    public static readonly Sprite Parchment = new Stacked(new ShadowSprite(0.51f, 8), new PaperSprite(Dyes.Parchment));

    /// <summary>Dark background for texts and bars that lie over the world.</summary>
    public static readonly Sprite Shade = new BoxSprite(Dyes.Soot.WithAlpha(0.72f));

    public static readonly Sprite RoundShade = new BoxSprite(Dyes.Soot.WithAlpha(0.78f), 100);

    /// <summary>Frame of the chosen one of several elements.</summary>
    public static readonly Sprite Chosen = new FrameSprite(Dyes.Honey, 8, 4);

    /// <summary>Frame around what a quest points at. Red like the quest's card, so that nobody takes it for the chosen element.</summary>
    public static readonly Sprite Wanted = new Stacked(new FrameSprite(Dyes.Cream, 11, 7), new Inset(1.5f, new FrameSprite(Dyes.Red, 9, 4)));

    /// <summary>Frame around the element that the player has reached with the keyboard.</summary>
    public static readonly Sprite KeyMark = new Inset(-6, new FrameSprite(Dyes.Honey, 12, 3));

    /// <summary>Text field on linen or parchment.</summary>
    public static readonly Sprite Field = new Stacked(new BoxSprite(Color.Hex("FBF6E8")), new FrameSprite(Color.Hex("8A7355")));

    /// <summary>Row of a list on a board. Lighter while the pointer is over it.</summary>
    public static readonly Sprite Row = new ByState(
        new BoxSprite(Color.Hex("1A120D").WithAlpha(0.45f)),
        hover: new Stacked(new BoxSprite(Color.Hex("7A5A40").WithAlpha(0.75f)), new FrameSprite(Dyes.Honey, 8, 2.5f)),
        pressed: new Stacked(new BoxSprite(Color.Hex("5A4230").WithAlpha(0.75f)), new FrameSprite(Dyes.Honey, 8, 2.5f)));

    /// <summary>Row of a list on linen.</summary>
    public static readonly Sprite PaleRow = new ByState(
        new Stacked(new BoxSprite(Color.Hex("E3D6B8")), new FrameSprite(Color.Hex("A8946C"))),
        hover: new Stacked(new BoxSprite(Dyes.Red), new FrameSprite(Dyes.DeepRed)),
        pressed: new Stacked(new BoxSprite(Color.Hex("8C2018")), new FrameSprite(Dyes.DeepRed)));

    /// <summary>Row of a list for the main action.</summary>
    public static readonly Sprite RedRow = new ByState(
        new Stacked(new BoxSprite(Dyes.Red), new FrameSprite(Dyes.DeepRed)),
        hover: new Stacked(new BoxSprite(Color.Hex("BE3628")), new FrameSprite(Dyes.Honey)),
        pressed: new Stacked(new BoxSprite(Color.Hex("8C2018")), new FrameSprite(Dyes.DeepRed)));

    /// <summary>Background of a slot.</summary>
    public static readonly Sprite Slot = new Stacked(
        new BoxSprite(Color.Hex("1A120D").WithAlpha(0.88f)),
        new Inset(4, new GradientSprite(Color.Hex("3A2A1E").WithAlpha(0.9f), Color.Hex("2A1E16").WithAlpha(0.9f))),
        new ByState(new FrameSprite(Dyes.OakEdge), hover: new FrameSprite(Dyes.QuietCream), pressed: new FrameSprite(Dyes.QuietCream)));

    public static readonly Sprite Key = new Stacked(
        new Inset(new(0, -2, 0, 2), new BoxSprite(Color.Hex("9C8A68"), 6)),
        new BoxSprite(Dyes.Cream, 6));

    /// <summary>Button for the one main action of a screen.</summary>
    public static readonly Sprite RedButton = new ByState(
        Red(Dyes.Red, Dyes.DeepRed, 0.43f),
        hover: Red(Color.Hex("BE3628"), Dyes.Honey, 0.43f),
        pressed: Red(Color.Hex("8C2018"), Dyes.DeepRed, 0),
        disabled: new BoxSprite(Color.Hex("6B5847")));

    public static readonly Sprite OakButton = new ByState(
        new Stacked(new ShadowSprite(0.59f, 8, 18, 6), new BoardSprite(Dyes.LightOak, 8)),
        hover: new Stacked(new ShadowSprite(0.59f, 8, 18, 6), new BoardSprite(Color.Hex("7A5A40"), 8), new FrameSprite(Dyes.Honey, 8, 2.5f)),
        pressed: new BoardSprite(Color.Hex("4A3526"), 8),
        disabled: new BoardSprite(Dyes.LightOak, 8));

    /// <summary>Button on linen or parchment.</summary>
    public static readonly Sprite OutlinedButton = new ByState(
        new FrameSprite(Dyes.QuietInk.WithAlpha(0.75f)),
        hover: new Stacked(new BoxSprite(Dyes.Red.WithAlpha(0.1f)), new FrameSprite(Dyes.Red)),
        pressed: new Stacked(new BoxSprite(Dyes.Ink.WithAlpha(0.08f)), new FrameSprite(Dyes.QuietInk)));

    private static Stacked Red(Color fill, Color edge, float shadow) => new(
        new ShadowSprite(shadow, 8, 8, 4),
        new BoxSprite(fill),
        new FrameSprite(edge),
        new Inset(5, new FrameSprite(Dyes.Cream.WithAlpha(0.28f), 5, 1.5f)));
}
