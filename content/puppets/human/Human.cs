namespace Drelan.Kesh.Content.Puppets;

/// <summary>A figure with a person's body, which can wear all that people wear.</summary>
public sealed class Human(string name, Rig? rig = null, float girth = 1) : PuppetKind(name, rig ?? Rig.Human())
{
    public override Texture Patterns => Stitches.Texture;

    public override bool Has(string piece) => HumanPieces.All.ContainsKey(piece);

    protected override PuppetMesh Build(IReadOnlySet<string> pieces, float detail)
    {
        var builder = new FigureBuilder { Detail = detail, ChestPadding = HumanPieces.ChestPadding(pieces) };
        var brim = HumanPieces.BrimOf(pieces, Rig);
        foreach (var (piece, build) in HumanPieces.All)
        {
            // The wires of glasses would stick out beside the strap of goggles.
            if (!pieces.Contains(piece) || piece is "RoundGlasses" or "ScribesGlasses" && pieces.Contains("Goggles"))
                continue;
            builder.Reset();
            if (HumanPieces.IsHair(piece))
                builder.Brim = brim;
            build(builder, Rig, girth);
        }
        return builder.Finish();
    }
}
