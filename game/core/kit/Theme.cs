namespace Drelan.Kesh.Common.Kit;

/// <summary>
/// The colours of the user interface: oak, linen, parchment and ink. Red is for the one main action of a screen and for ornaments,
/// honey for what is chosen.
/// </summary>
public static class Theme
{
    public static readonly Color Soot = Color.Hex("17100B");
    public static readonly Color Slot = Color.Hex("241A13");
    public static readonly Color DarkOak = Color.Hex("3E2D21");
    public static readonly Color Oak = Color.Hex("5A4230");
    public static readonly Color LightOak = Color.Hex("644934");
    public static readonly Color OakEdge = Color.Hex("7A5C40");
    public static readonly Color Linen = Color.Hex("EFE6D0");
    public static readonly Color Parchment = Color.Hex("E6D6B2");
    public static readonly Color Ink = Color.Hex("2A1D14");
    public static readonly Color QuietInk = Color.Hex("5F4B38");
    public static readonly Color Cream = Color.Hex("F3EAD3");
    public static readonly Color QuietCream = Color.Hex("C9B796");
    public static readonly Color Red = Color.Hex("A6281E");
    public static readonly Color LightRed = Color.Hex("C23A2B");
    public static readonly Color DeepRed = Color.Hex("7E1C16");
    public static readonly Color Honey = Color.Hex("E0A93F");
    public static readonly Color Moss = Color.Hex("7C9A45");
    public static readonly Color DeepMoss = Color.Hex("466020");
    public static readonly Color Sprout = Color.Hex("B9D77C");
    public static readonly Color Frost = Color.Hex("7FB2CC");
}
