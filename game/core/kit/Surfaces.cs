namespace Drelan.Kesh.Common.Kit;

/// <summary>The surfaces that all screens share: boards, cloth, rows, slots and buttons.</summary>
public static class Surfaces
{
    /// <summary>Background of tools and containers.</summary>
    public static readonly Sprite Board = new LayeredSprite(new ShadowSprite(0.59f, 12, 18, 6), new BoardSprite(Theme.Oak, 12, planks: 3));

    /// <summary>Small board without planks, for plates and tool bars.</summary>
    public static readonly Sprite Plate = new LayeredSprite(new ShadowSprite(0.59f, 10, 18, 6), new BoardSprite(Theme.Oak, 10));

    public static readonly Sprite DarkPlate = new BoardSprite(Color.Hex("3A2A1F"), 12);

    /// <summary>Background of menus and speech.</summary>
    public static readonly Sprite Linen = new LayeredSprite(new ShadowSprite(0.51f, 8), new ClothSprite(Theme.Linen, 8));

    /// <summary>Background of quests and descriptions.</summary>
    public static readonly Sprite Parchment = new LayeredSprite(new ShadowSprite(0.51f, 8), new PaperSprite(Theme.Parchment));

    /// <summary>Dark background for texts and bars that lie over the world.</summary>
    public static readonly Sprite Shade = new BoxSprite(Theme.Soot.WithAlpha(0.72f));

    public static readonly Sprite RoundShade = new BoxSprite(Theme.Soot.WithAlpha(0.78f), 100);

    /// <summary>Frame of the chosen one of several elements.</summary>
    public static readonly Sprite Chosen = new FrameSprite(Theme.Honey, 8, 4);

    /// <summary>Frame around what a quest points at. Red like the quest's card, so that nobody takes it for the chosen element.</summary>
    public static readonly Sprite Wanted = new LayeredSprite(
        new FrameSprite(Theme.Cream, 11, 7), new Inset(1.5f, new FrameSprite(Theme.Red, 9, 4)));

    /// <summary>Frame around the element that the player has reached with the keyboard.</summary>
    public static readonly Sprite KeyMark = new Inset(-6, new FrameSprite(Theme.Honey, 12, 3));

    /// <summary>Text field on linen or parchment.</summary>
    public static readonly Sprite Field = new LayeredSprite(new BoxSprite(Color.Hex("FBF6E8")), new FrameSprite(Color.Hex("8A7355")));

    /// <summary>Row of a list on a board. Lighter while the pointer is over it.</summary>
    public static readonly Sprite Row = new StateSprite(
        new BoxSprite(Color.Hex("1A120D").WithAlpha(0.45f)),
        hover: new LayeredSprite(new BoxSprite(Color.Hex("7A5A40").WithAlpha(0.75f)), new FrameSprite(Theme.Honey, 8, 2.5f)),
        pressed: new LayeredSprite(new BoxSprite(Color.Hex("5A4230").WithAlpha(0.75f)), new FrameSprite(Theme.Honey, 8, 2.5f)));

    /// <summary>Row of a list on linen.</summary>
    public static readonly Sprite PaleRow = new StateSprite(
        new LayeredSprite(new BoxSprite(Color.Hex("E3D6B8")), new FrameSprite(Color.Hex("A8946C"))),
        hover: new LayeredSprite(new BoxSprite(Theme.Red), new FrameSprite(Theme.DeepRed)),
        pressed: new LayeredSprite(new BoxSprite(Color.Hex("8C2018")), new FrameSprite(Theme.DeepRed)));

    /// <summary>Row of a list for the main action.</summary>
    public static readonly Sprite RedRow = new StateSprite(
        new LayeredSprite(new BoxSprite(Theme.Red), new FrameSprite(Theme.DeepRed)),
        hover: new LayeredSprite(new BoxSprite(Color.Hex("BE3628")), new FrameSprite(Theme.Honey)),
        pressed: new LayeredSprite(new BoxSprite(Color.Hex("8C2018")), new FrameSprite(Theme.DeepRed)));

    /// <summary>Background of a slot.</summary>
    public static readonly Sprite Slot = new LayeredSprite(
        new BoxSprite(Color.Hex("1A120D").WithAlpha(0.88f)),
        new Inset(4, new GradientSprite(Color.Hex("3A2A1E").WithAlpha(0.9f), Color.Hex("2A1E16").WithAlpha(0.9f))),
        new StateSprite(new FrameSprite(Theme.OakEdge),
            hover: new FrameSprite(Theme.QuietCream), pressed: new FrameSprite(Theme.QuietCream)));

    public static readonly Sprite Key = new LayeredSprite(
        new Inset(new(0, -2, 0, 2), new BoxSprite(Color.Hex("9C8A68"), 6)),
        new BoxSprite(Theme.Cream, 6));

    /// <summary>Button for the one main action of a screen.</summary>
    public static readonly Sprite RedButton = new StateSprite(
        Red(Theme.Red, Theme.DeepRed, 0.43f),
        hover: Red(Color.Hex("BE3628"), Theme.Honey, 0.43f),
        pressed: Red(Color.Hex("8C2018"), Theme.DeepRed, 0),
        disabled: new BoxSprite(Color.Hex("6B5847")));

    public static readonly Sprite OakButton = new StateSprite(
        new LayeredSprite(new ShadowSprite(0.59f, 8, 18, 6), new BoardSprite(Theme.LightOak, 8)),
        hover: new LayeredSprite(
            new ShadowSprite(0.59f, 8, 18, 6), new BoardSprite(Color.Hex("7A5A40"), 8), new FrameSprite(Theme.Honey, 8, 2.5f)),
        pressed: new BoardSprite(Color.Hex("4A3526"), 8),
        disabled: new BoardSprite(Theme.LightOak, 8));

    /// <summary>Button on linen or parchment.</summary>
    public static readonly Sprite OutlinedButton = new StateSprite(
        new FrameSprite(Theme.QuietInk.WithAlpha(0.75f)),
        hover: new LayeredSprite(new BoxSprite(Theme.Red.WithAlpha(0.1f)), new FrameSprite(Theme.Red)),
        pressed: new LayeredSprite(new BoxSprite(Theme.Ink.WithAlpha(0.08f)), new FrameSprite(Theme.QuietInk)));

    private static LayeredSprite Red(Color fill, Color edge, float shadow) => new(
        new ShadowSprite(shadow, 8, 8, 4),
        new BoxSprite(fill),
        new FrameSprite(edge),
        new Inset(5, new FrameSprite(Theme.Cream.WithAlpha(0.28f), 5, 1.5f)));
}
