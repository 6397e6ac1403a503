namespace Drelan.Engine;

/// <summary>
/// The look of a figure: its kind, the pieces that it wears and its colours. Builds the mesh for the <see cref="PuppetRenderer"/>
/// of its object, which is added if missing. The <see cref="Animator"/> of the object moves the figure.
/// </summary>
public sealed class Puppet : Component
{
    private readonly HashSet<string> pieces = [];
    private PuppetRenderer? figure;
    private PuppetKind? kind;
    private bool changed = true;
    private float detail;

    /// <summary>The kind of the figure. Setting it puts on the kind's own pieces and colours, and gives its rig to the animator.</summary>
    public PuppetKind? Kind
    {
        get => kind;
        set
        {
            kind = value;
            changed = true;
            pieces.Clear();
            if (kind is null)
                return;
            pieces.UnionWith(kind.Pieces);
            for (var i = 0; i < kind.Tints.Count; i++)
                SetTint(PuppetTint.Skin + i, kind.Tints[i]);
            if (SceneObject.Get<Animator>() is { } animator)
                animator.Rig = kind.Rig;
        }
    }

    /// <summary>Whether the figure is drawn.</summary>
    public bool Visible
    {
        get => Figure.Enabled;
        set => Figure.Enabled = value;
    }

    public IReadOnlyCollection<string> Pieces => pieces;

    public PuppetRenderer Figure => figure ??= SceneObject.Get<PuppetRenderer>() ?? SceneObject.Add<PuppetRenderer>();

    /// <summary>Puts a piece on or takes it off. A piece that the kind does not have is ignored.</summary>
    public void Wear(string piece, bool worn = true)
    {
        if (kind?.Has(piece) == true)
            changed |= worn ? pieces.Add(piece) : pieces.Remove(piece);
    }

    /// <summary>Puts on these pieces and takes off all others.</summary>
    public void WearOnly(params IEnumerable<string> worn)
    {
        string[] wanted = [.. worn.Where(piece => kind?.Has(piece) == true)];
        changed |= !pieces.SetEquals(wanted);
        pieces.Clear();
        pieces.UnionWith(wanted);
    }

    public Color GetTint(PuppetTint part)
    {
        var tint = Figure.Tints[(int)part];
        return new(tint.X, tint.Y, tint.Z);
    }

    public void SetTint(PuppetTint part, Color colour) => Figure.Tints[(int)part] = new(colour.R, colour.G, colour.B, 1);

    protected override void OnCreated()
    {
        // The animator may have been added after the kind was set.
        if (kind is not null && SceneObject.Get<Animator>() is { } animator && animator.Rig != kind.Rig)
            animator.Rig = kind.Rig;
    }

    protected override void OnEnabled() => Engine.Module<Animation>().Add(this);

    protected override void OnDisabled() => Engine.Module<Animation>().Remove(this);

    /// <summary>Builds the mesh again if the pieces or the wanted detail have changed.</summary>
    internal void Dress(float wantedDetail)
    {
        if (!changed && detail == wantedDetail || kind is null)
            return;
        (changed, detail) = (false, wantedDetail);
        Figure.Mesh = kind.Mesh(pieces, detail);
        Figure.Patterns = kind.Patterns;
        (Figure.Centre, Figure.Radius) = (new(0, kind.Height / 2, 0), kind.Height * 0.8f);
    }
}
