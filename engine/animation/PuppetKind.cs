using System.Collections.Concurrent;

namespace Drelan.Engine;

/// <summary>The colour groups of <see cref="PuppetRenderer.Tints"/>: each figure has its own tints without a mesh of its own.</summary>
public enum PuppetTint
{
    /// <summary>Colours of the mesh as they are.</summary>
    None,
    Skin,
    Hair,
    Cloth,
    SecondCloth,
    Leather,

    /// <summary>Embroidery and ribbons.</summary>
    Accent,
    Eyes,

    /// <summary>Shines by itself.</summary>
    Glow,
    Beard,
}

/// <summary>
/// A kind of figure: its rig, the pieces it can wear and the recipe that builds them into one mesh. Shared by all games;
/// figures that wear the same pieces share their mesh.
/// </summary>
public abstract class PuppetKind(string name, Rig rig)
{
    private readonly ConcurrentDictionary<string, WeakReference<PuppetMesh>> built = new();

    public string Name { get; } = name;

    public Rig Rig { get; } = rig;

    /// <summary>From the ground to the top of the head, in metres.</summary>
    public float Height => Rig[Bones.Head].Y + 0.3f * Rig.HeadScale;

    /// <summary>Stitches for embroidery.</summary>
    public virtual Texture? Patterns => null;

    /// <summary>What a figure wears until told otherwise.</summary>
    public IReadOnlyList<string> Pieces { get; init; } = [];

    /// <summary>Its tints until told otherwise, in the order of <see cref="PuppetTint"/> from the skin on.</summary>
    public IReadOnlyList<Color> Tints { get; init; } = [];

    /// <summary>The mesh of a figure that wears these pieces; their order does not matter.</summary>
    /// <param name="detail">Below 1, its round forms have that much fewer sides.</param>
    public PuppetMesh Mesh(IEnumerable<string> pieces, float detail = 1)
    {
        string[] worn = [.. pieces.Distinct().Order(StringComparer.Ordinal)];
        var key = $"{detail:0.00} {string.Join(' ', worn)}";
        if (built.TryGetValue(key, out var known) && known.TryGetTarget(out var mesh))
            return mesh;
        mesh = Build(new HashSet<string>(worn), detail);
        built[key] = new(mesh);
        return mesh;
    }

    public abstract bool Has(string piece);

    protected abstract PuppetMesh Build(IReadOnlySet<string> pieces, float detail);

    public override string ToString() => Name;
}
