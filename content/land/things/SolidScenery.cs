namespace Drelan.Kesh.Content.Land;

/// <summary>Marks the large, solid things of the land.</summary>
public static class SolidScenery
{
    /// <summary>Tag of things that can't overlap with buildings.</summary>
    public const string Tag = "Static";

    /// <summary>Marks a thing as large and firm enough to stand on and to block the camera.</summary>
    public static T Firm<T>(this T builder) where T : ObjectBuilder
    {
        builder.Tagged(Tag).OnLayer("Scenery");
        return builder;
    }
}
