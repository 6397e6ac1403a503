namespace Drelan.Kesh.Content.Land;

/// <summary>Marks the large, solid things of the land.</summary>
public static class SolidScenery
{
    /// <summary>Marks a thing as large and firm enough to stand on and to block the camera.</summary>
    public static T Firm<T>(this T builder) where T : ObjectBuilder
    {
        builder.Tagged(ObjectTags.Scenery).OnLayer(GameLayers.Scenery);
        return builder;
    }
}
