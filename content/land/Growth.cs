namespace Drelan.Kesh.Content.Land;

/// <summary>How one kind of thing is strewn over the land.</summary>
/// <param name="Tag">Its terrain-tree tag.</param>
/// <param name="Tries">How many places a tile are looked at for it.</param>
/// <param name="Where">How likely it stands at such a place, 0 to 1.</param>
public sealed record Growth(string Tag, int Tries, Func<Ground, float> Where)
{
    /// <summary>Which of the kind's looks this is, from 1.</summary>
    public int Variant { get; init; } = 1;

    /// <summary>Metres round it that nothing else takes.</summary>
    public float Room { get; init; } = 0.5f;

    public (float Least, float Most) Scale { get; init; } = (0.9f, 1.1f);

    /// <summary>Up to how many stand together, each within <see cref="Spread"/> metres of the first.</summary>
    public int Together { get; init; } = 1;

    public float Spread { get; init; } = 2;

    /// <summary>Lies elsewhere each day.</summary>
    public bool IsForage { get; init; }

    public bool IsGrass => Tag.StartsWith("Grass/", StringComparison.Ordinal);

    /// <summary>Only there to be seen: nobody keeps a record of it.</summary>
    public bool IsDecor => Tag.StartsWith("Decor/", StringComparison.Ordinal);

    /// <summary>Lies on the water.</summary>
    public bool Floats { get; init; }

    /// <summary>It looks different when it is empty.</summary>
    public bool IsSource => !IsForage && !IsGrass && !IsDecor;

    /// <summary>The template of that look while it is full.</summary>
    public string TemplateName => NameOf(Tag, Variant);

    public static string NameOf(string tag, int variant, bool full = true) =>
        $"{tag[(tag.IndexOf('/') + 1)..]}_{variant}{(full ? "" : "Empty")}";
}
