namespace Drelan.Kesh.Global.Localization;

/// <summary>The languages of the game. Their names are those of the folders with their texts.</summary>
public enum LanguageType
{
    None = -1,
    En = 0,
    Bn = 100,
    Es = 200,
    It = 300,
    Zh = 400,
    Ko = 500,
    Ms = 600,
    De = 700,
    Nl = 800,
    Pt = 900,
    Ru = 1000,
    Tr = 1100,
    Fr = 1200,
    Ur = 1300,
    Ja = 1400,
}

/// <summary>How to change the case of a translated text.</summary>
public enum TextRegister
{
    NoChange = 0,
    BigRegister = 10,
    SmallRegister = 20,
    ToTitleCase = 30,
}

public enum FontType
{
    Title = 0,
    Subtitle = 5,
    Description = 10,
    Default = 20,
}
