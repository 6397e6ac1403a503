using System.Collections.Concurrent;

namespace Drelan.Engine;

/// <summary>
/// The colour groups of a figure's mesh. Each figure has its own <see cref="PuppetRenderer.Tints"/> for them, so figures of
/// different colours can share a mesh.
/// </summary>
public enum PuppetTint
{
    /// <summary>Keeps the colours of the mesh.</summary>
    None,
    Skin,
    Hair,
    Cloth,
    SecondCloth,
    Leather,

    /// <summary>Embroidery and ribbons.</summary>
    Accent,
    Eyes,

    /// <summary>Parts that shine by themselves.</summary>
    Glow,
    Beard,
}

/// <summary>
/// A kind of figure: its rig, the pieces it can wear and how they are built into one mesh. All games in the process share it;
/// figures that wear the same pieces share their mesh.
/// </summary>
public abstract class PuppetKind(string name, Rig rig)
{
    private readonly ConcurrentDictionary<string, WeakReference<PuppetMesh>> built = new();

    public string Name { get; } = name;

    public Rig Rig { get; } = rig;

    /// <summary>Height from the ground to the top of the head, in metres.</summary>
    public float Height => Rig[Bones.Head].Y + 0.3f * Rig.HeadScale;

    /// <summary>Texture of the embroidery, or null if there is none.</summary>
    public virtual Texture? Patterns => null;

    /// <summary>Pieces that a figure of this kind wears at first.</summary>
    public IReadOnlyList<string> Pieces { get; init; } = [];

    /// <summary>
    /// Colours that a figure of this kind has at first, in the order of <see cref="PuppetTint"/>, beginning with the skin.
    /// </summary>
    public IReadOnlyList<Color> Tints { get; init; } = [];

    /// <summary>Returns the mesh of a figure that wears these pieces. Their order does not matter.</summary>
    /// <param name="detail">Factor for the number of sides of round parts: 1 for the finest mesh.</param>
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
