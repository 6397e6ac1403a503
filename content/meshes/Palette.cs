namespace Drelan.Kesh.Content.Meshes;

/// <summary>
/// All colours of the land. Red, ochre, linen and blue are accents, which should cover less than a twentieth of a picture.
/// </summary>
public static class Palette
{
    public static readonly Color Meadow = Color.Hex("6C9350");
    public static readonly Color MeadowDry = Color.Hex("979C5A");
    public static readonly Color MeadowLush = Color.Hex("4A7840");
    public static readonly Color Thicket = Color.Hex("4B5B36");
    public static readonly Color Path = Color.Hex("A98A62");
    public static readonly Color Mud = Color.Hex("6B5A42");
    public static readonly Color PondBed = Color.Hex("4A5A48");
    public static readonly Color Scree = Color.Hex("8B8378");
    public static readonly Color BirchBark = Color.Hex("EFE8DA");
    public static readonly Color BirchMark = Color.Hex("3B3533");
    public static readonly Color BirchDark = Color.Hex("5F8A3E");
    public static readonly Color BirchLight = Color.Hex("BFCB63");
    public static readonly Color SpruceDark = Color.Hex("24443F");
    public static readonly Color SpruceLight = Color.Hex("5D8A68");
    public static readonly Color SpruceBark = Color.Hex("5B4638");
    public static readonly Color OakDark = Color.Hex("4C6B33");
    public static readonly Color OakLight = Color.Hex("A3AE52");
    public static readonly Color OakBark = Color.Hex("6B5544");
    public static readonly Color BushDark = Color.Hex("3F6238");
    public static readonly Color BushLight = Color.Hex("8BA850");
    public static readonly Color Reed = Color.Hex("8FA65A");
    public static readonly Color Cattail = Color.Hex("6A4328");
    public static readonly Color Stone = Color.Hex("8C8E88");
    public static readonly Color StoneDark = Color.Hex("66696A");
    public static readonly Color Moss = Color.Hex("7C9444");
    public static readonly Color Log = Color.Hex("9A7250");
    public static readonly Color LogDark = Color.Hex("6E4F3A");
    public static readonly Color LogCut = Color.Hex("DDB988");
    public static readonly Color Plank = Color.Hex("86664A");
    public static readonly Color PlankGrey = Color.Hex("8E8570");
    public static readonly Color Thatch = Color.Hex("D4A768");
    public static readonly Color ThatchDark = Color.Hex("9E7548");
    public static readonly Color Char = Color.Hex("2E2826");
    public static readonly Color Red = Color.Hex("B5382A");
    public static readonly Color Ochre = Color.Hex("E2A83C");
    public static readonly Color Linen = Color.Hex("F1E7D3");
    public static readonly Color Blue = Color.Hex("4C79A8");
}
