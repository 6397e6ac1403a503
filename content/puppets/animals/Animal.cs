namespace Drelan.Kesh.Content.Puppets;

/// <summary>A four-legged animal. It wears nothing, so it has no pieces.</summary>
public sealed class Animal : PuppetKind
{
    private readonly AnimalShape shape;

    /// <param name="colours">Hex colours of the coat, the mane, the light parts and the dark parts.</param>
    internal Animal(string name, AnimalShape shape, params string[] colours) : base(name, shape.MakeRig())
    {
        this.shape = shape;
        Color[] coat = [.. colours.Select(Color.Hex)];
        Tints = [coat[0], coat[1], coat[2], Color.White, coat[3]];
    }

    public override Texture Patterns => Stitches.Texture;

    public override bool Has(string piece) => false;

    protected override PuppetMesh Build(IReadOnlySet<string> pieces, float detail)
    {
        var builder = new FigureBuilder { Detail = detail };
        new AnimalBody(builder, shape, Rig).Build();
        new AnimalHead(builder, shape, Rig).Build();
        return builder.Finish();
    }
}
