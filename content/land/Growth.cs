namespace Drelan.Kesh.Content.Land;

/// <summary>How one kind of plant or thing is spread over the land.</summary>
/// <param name="Tag">The terrain-tree tag of the kind.</param>
/// <param name="Tries">Number of random places that are tried on each tile.</param>
/// <param name="Where">Returns the chance that the kind stands at such a place, from 0 to 1.</param>
public sealed record Growth(string Tag, int Tries, Func<Ground, float> Where)
{
    /// <summary>Number of the look among those of the kind, from 1.</summary>
    public int Variant { get; init; } = 1;

    /// <summary>Radius in metres in which nothing else can stand.</summary>
    public float Room { get; init; } = 0.5f;

    public (float Least, float Most) Scale { get; init; } = (0.9f, 1.1f);

    /// <summary>
    /// Largest number of growths in a group. Each stands within <see cref="Spread"/> metres of the one before, along both axes.
    /// </summary>
    public int Together { get; init; } = 1;

    public float Spread { get; init; } = 2;

    /// <summary>Whether the kind is picked up by hand and lies elsewhere each day.</summary>
    public bool IsForage { get; init; }

    public bool IsGrass => Tag.StartsWith("Grass/", StringComparison.Ordinal);

    /// <summary>Whether the kind is mere decoration, for which the game keeps no records.</summary>
    public bool IsDecor => Tag.StartsWith("Decor/", StringComparison.Ordinal);

    /// <summary>Whether the kind is long, along x, and so has to lie across slopes. Otherwise, one end would hang in the air.</summary>
    public bool IsLong { get; init; }

    /// <summary>Whether the kind lies on the water.</summary>
    public bool Floats { get; init; }

    /// <summary>Whether the kind can be emptied, and then looks different.</summary>
    public bool IsSource => !IsForage && !IsGrass && !IsDecor;

    /// <summary>Name of the template for the look while it is full.</summary>
    public string TemplateName => NameOf(Tag, Variant);

    public static string NameOf(string tag, int variant, bool full = true) =>
        $"{tag[(tag.IndexOf('/') + 1)..]}_{variant}{(full ? "" : "Empty")}";
}
