using System.Numerics;
using static Drelan.Engine.Bones;

namespace Drelan.Kesh.Content.Puppets;

/// <summary>An owl or a duck. The bones of its arms move the wings.</summary>
public sealed class Bird : PuppetKind
{
    private readonly bool isOwl;

    private Bird(string name, bool isOwl, params string[] colours) : base(name, MakeRig(isOwl))
    {
        this.isOwl = isOwl;
        Color[] feathers = [.. colours.Select(Color.Hex)];
        Tints = [feathers[0], feathers[1], feathers[2], Color.White, feathers[3]];
    }

    public static readonly Bird Owl = new("Owl", true, "#8f6a45", "#6b4a30", "#e6d6b8", "#4f3726");

    public static readonly Bird Duck = new("Duck", false, "#b3aaa0", "#2f7a55", "#e9e4da", "#5d5148");

    public override Texture Patterns => Stitches.Texture;

    public override bool Has(string piece) => false;

    protected override PuppetMesh Build(IReadOnlySet<string> pieces, float detail)
    {
        var mesh = new FigureBuilder { Detail = detail };
        mesh.Reset();
        (mesh.Softness, mesh.Squareness) = (0.3f, 2.15f);
        if (isOwl)
            OwlBody.Build(mesh, Rig);
        else
            DuckBody.Build(mesh, Rig);
        BirdLimbs.Wings(mesh, Rig, Span(isOwl), isOwl);
        BirdLimbs.Feet(mesh, Rig, isOwl);
        return mesh.Finish();
    }

    private static float Span(bool isOwl) => isOwl ? 0.40f : 0.32f;

    private static Rig MakeRig(bool isOwl)
    {
        var joints = new Vector3[Count];
        var hip = isOwl ? 0.20f : 0.15f;
        joints[Hips] = new(0, hip, -0.04f);
        joints[Spine] = new(0, hip + 0.02f, 0);
        joints[Chest] = isOwl ? new(0, hip + 0.10f, 0) : new(0, hip + 0.03f, 0.06f);
        joints[Neck] = isOwl ? new(0, hip + 0.17f, 0) : new(0, hip + 0.055f, 0.13f);
        joints[Head] = isOwl ? new(0, hip + 0.215f, 0.01f) : new(0, hip + 0.185f, 0.175f);
        Symmetry.BothSides((side, arm, thigh) =>
        {
            joints[arm] = isOwl ? new(side * 0.098f, hip + 0.14f, 0) : new(side * 0.100f, hip + 0.078f, 0.066f);
            joints[arm + 1] = joints[arm] + new Vector3(side * Span(isOwl) * 0.42f, 0, 0);
            joints[arm + 2] = joints[side < 0 ? ItemL : ItemR] = joints[arm] + new Vector3(side * Span(isOwl) * 0.95f, 0, 0);
            joints[thigh] = new(side * 0.038f, hip - 0.02f, 0);
            joints[thigh + 1] = new(side * 0.040f, (hip - 0.02f) * 0.55f, 0);
            joints[thigh + 2] = new(side * 0.042f, 0.018f, 0);
        });
        joints[Tail] = isOwl ? new(0, hip - 0.02f, -0.07f) : new(0, hip + 0.04f, -0.15f);
        joints[TailEnd] = joints[Tail] + new Vector3(0, 0, -0.08f);
        joints[Jaw] = joints[Lids] = joints[Ears] = joints[Head];
        return new(RigKind.Winged, joints) { KneeSide = -1, Toe = 0.03f, Heel = 0.02f, Girth = 0.08f };
    }
}
