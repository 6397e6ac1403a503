namespace Drelan.SelectiveStrings;

/// <summary>Content tags of the moving things that the player can collect.</summary>
public static class TrashObjectType
{
    public const string Crayfish = "TrashObject/Crayfish";
    public const string Fish = "TrashObject/Fish";
}
