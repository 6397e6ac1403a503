using System.Numerics;

/// <summary>Small helpers that are known everywhere.</summary>
public static class ExtensionMethods
{
    /// <summary>Any element of a list that has at least one.</summary>
    public static T GetRandomElement<T>(this IReadOnlyList<T> list) => list[GameEngine.Current.Random.Next(list.Count)];

    /// <summary>The value's place in the first range, carried over to the second one and beyond it.</summary>
    public static float Remap(this float value, float from1, float to1, float from2, float to2) =>
        (value - from1) / (to1 - from1) * (to2 - from2) + from2;

    public static bool LayerInMask(this int mask, int layer) => (mask & (1 << layer)) != 0;

    /// <summary>Whether the text has the word in it, in capitals or not.</summary>
    public static bool ContainsWord(this string text, string word) => text.Contains(word, StringComparison.OrdinalIgnoreCase);

    /// <summary>Whether there are any words and the text has them all.</summary>
    public static bool ContainsWords(this string text, IReadOnlyCollection<string>? words) =>
        words is { Count: > 0 } && words.All(text.ContainsWord);

    /// <summary>The place on the map: x and z.</summary>
    public static Vector2 To2D(this Vector3 vector) => new(vector.X, vector.Z);

    public static List<SceneObject> GetChildrens(this SceneObject node) => [.. node.Children];

    /// <summary>Destroys all children. They are no longer below the node when this returns.</summary>
    public static void DestroyChildrens(this SceneObject node)
    {
        foreach (var child in node.GetChildrens())
        {
            child.SetParent(null);
            child.Destroy();
        }
    }
}
