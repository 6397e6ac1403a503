namespace Drelan.Kesh.Content.Land;

/// <summary>What stands in the land and gives way to nobody.</summary>
public static class Firmness
{
    /// <summary>Nothing can be built into what has this tag.</summary>
    public const string Tag = "Static";

    /// <summary>Large and firm enough to stand on and to look round.</summary>
    public static T Firm<T>(this T builder) where T : ObjectBuilder
    {
        builder.Tagged(Tag).OnLayer("Scenery");
        return builder;
    }
}
