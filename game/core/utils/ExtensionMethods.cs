using System.Numerics;

/// <summary>Small extension methods in the global namespace.</summary>
public static class ExtensionMethods
{
    /// <summary>Returns a random element. The list must not be empty.</summary>
    public static T GetRandomElement<T>(this IReadOnlyList<T> list) => list[GameEngine.Current.Random.Next(list.Count)];

    /// <summary>Maps a value from one range to another linearly, without limiting it to the range.</summary>
    public static float Remap(this float value, float from1, float to1, float from2, float to2) =>
        (value - from1) / (to1 - from1) * (to2 - from2) + from2;

    public static bool LayerInMask(this int mask, int layer) => (mask & (1 << layer)) != 0;

    /// <summary>Whether the text contains the word, ignoring case.</summary>
    public static bool ContainsWord(this string text, string word) => text.Contains(word, StringComparison.OrdinalIgnoreCase);

    /// <summary>Whether the text contains all words, ignoring case. False if there are none.</summary>
    public static bool ContainsWords(this string text, IReadOnlyCollection<string>? words) =>
        words is { Count: > 0 } && words.All(text.ContainsWord);

    /// <summary>Returns the position on the map, which is x and z.</summary>
    public static Vector2 To2D(this Vector3 vector) => new(vector.X, vector.Z);

    public static List<SceneObject> GetChildrens(this SceneObject node) => [.. node.Children];

    /// <summary>Removes all children from the object at once and destroys them.</summary>
    public static void DestroyChildrens(this SceneObject node)
    {
        foreach (var child in node.GetChildrens())
        {
            child.SetParent(null);
            child.Destroy();
        }
    }
}
