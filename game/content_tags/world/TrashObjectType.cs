namespace Drelan.SelectiveStrings;

/// <summary>Moving things to forage.</summary>
public static class TrashObjectType
{
    public const string Crayfish = "TrashObject/Crayfish";
    public const string Fish = "TrashObject/Fish";
}
