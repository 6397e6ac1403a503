using System.Numerics;

namespace Drelan.Engine;

/// <summary>
/// A figure that is seen: a rig and the pieces worn on it, drawn in one go. The <see cref="Animator"/> of the same object moves it.
/// </summary>
public sealed class Puppet : Component
{
    private readonly HashSet<string> pieces = [];
    private readonly Vector4[] tints = new Vector4[PuppetKind.TintCount];
    private PuppetKind? kind;
    private PuppetMesh? mesh;
    private Animator? animator;

    public Puppet() => Array.Fill(tints, Vector4.One);

    /// <summary>What it is. Setting it dresses the figure as the kind does by itself and gives its rig to the animator.</summary>
    public PuppetKind? Kind
    {
        get => kind;
        set
        {
            kind = value;
            mesh = null;
            pieces.Clear();
            if (kind is null)
                return;
            pieces.UnionWith(kind.Pieces);
            for (var i = 0; i < kind.Tints.Count; i++)
                SetTint(PuppetTint.Skin + i, kind.Tints[i]);
        }
    }

    /// <summary>Whether it is drawn at all.</summary>
    public bool Visible { get; set; } = true;

    public IReadOnlyCollection<string> Pieces => pieces;

    /// <summary>Three rows for each bone, from the rest position to the pose shown; none while nothing moves the figure.</summary>
    public ReadOnlySpan<Vector4> Rows => Animator is { } found ? found.Rows : default;

    /// <summary>Red, green and blue for each <see cref="PuppetTint"/>.</summary>
    public ReadOnlySpan<Vector4> Tints => tints;

    /// <summary>The shape with all that is worn. Built anew after a change, when it is next needed.</summary>
    public PuppetMesh? Mesh => mesh ??= kind?.Mesh(pieces);

    private Animator? Animator => animator.IsAlive() ? animator : animator = SceneObject.Get<Animator>();

    public bool Wears(string piece) => pieces.Contains(piece);

    /// <summary>Puts a piece on or takes it off. A piece that the kind does not have changes nothing.</summary>
    public void Wear(string piece, bool worn = true)
    {
        if (kind?.Has(piece) == true && (worn ? pieces.Add(piece) : pieces.Remove(piece)))
            mesh = null;
    }

    /// <summary>Takes off everything else.</summary>
    public void WearOnly(params IEnumerable<string> worn)
    {
        pieces.Clear();
        pieces.UnionWith(worn.Where(piece => kind?.Has(piece) == true));
        mesh = null;
    }

    public Color GetTint(PuppetTint part) => new(tints[(int)part].X, tints[(int)part].Y, tints[(int)part].Z);

    public void SetTint(PuppetTint part, Color colour) => tints[(int)part] = new(colour.R, colour.G, colour.B, 1);

    protected override void OnCreated()
    {
        if (kind is not null && Animator is { } found)
            found.Rig = kind.Rig;
    }

    protected override void OnEnabled() => Engine.Module<Animation>().Add(this);

    protected override void OnDisabled() => Engine.Module<Animation>().Remove(this);
}
