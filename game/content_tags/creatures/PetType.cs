namespace Drelan.SelectiveStrings;

/// <summary>Content tags of the pets.</summary>
public static class PetType
{
    public const string Cat1 = "Pets/Cat1";
    public const string Cat2 = "Pets/Cat2";
    public const string Dog1 = "Pets/Dog1";
    public const string Dog2 = "Pets/Dog2";
    public const string Dog3 = "Pets/Dog3";
}
