using System.Numerics;

namespace Drelan.Kesh.Content.Puppets;

/// <summary>Base of the builders for the bodies and heads of four-legged animals.</summary>
internal abstract class AnimalPart(FigureBuilder mesh, AnimalShape shape, Rig rig)
{
    protected static readonly Paint body = Paint.Skin;
    protected static readonly Paint light = Paint.Cloth;
    protected static readonly Paint dark = Paint.Leather;

    protected readonly FigureBuilder mesh = mesh;
    protected readonly AnimalShape shape = shape;
    protected readonly Rig rig = rig;
    protected readonly float length = shape.Length;
    protected readonly float spineHeight = rig[Bones.Hips].Y;
    protected readonly float headWidth = shape.HeadWidth;
    protected readonly float headHeight = shape.HeadHeight;
    protected readonly float snout = shape.Snout;
    protected readonly float noseZ = shape.HeadWidth * 0.75f + shape.Snout;
    protected readonly Vector3 neckBase = rig[Bones.Neck];
    protected readonly Vector3 headBase = rig[Bones.Head];

    public abstract void Build();
}
