using System.Numerics;
using Drelan.Kesh.Content.Meshes;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Quest.Track;
using static Drelan.Kesh.Content.Meshes.Shorthand;

namespace Drelan.Kesh.Content.Effects;

/// <summary>What the quest tracker hangs over things in the world: an arrow where something is to be done next, a star where something new can be made.</summary>
public static class WorldSigns
{
    private const int Points = 4;

    private static readonly Mesh star = new(BuildStar);

    /// <param name="name">The tag under which the tracker knows it.</param>
    /// <param name="height">Metres up to the arrow's tip.</param>
    public static ObjectBuilder Signed(this ObjectBuilder thing, string name, float height)
    {
        thing.With<TrackedElement>(out var tracked, made => (made.Name, made.UpdateAfterRegister) = (name, true));
        return thing
            .Child("Next", sign => sign.Hangs(WorldArrows.Hanging, height, 0.5f).Kept(built => tracked.Track = built))
            .Child("New", sign => sign.Hangs(star, height + 0.75f, 1).Kept(built => tracked.New = built));
    }

    private static ObjectBuilder Hangs(this ObjectBuilder sign, Mesh mesh, float height, float scale) => sign
        .At(0, height, 0).Inactive().With<RotateToCamera>(turn => turn.YRotationOnly = true)
        .Child("Shape", shape => shape.Scaled(scale).With<FloatingItem>(bob => (bob.Amplitude, bob.Speed) = (0.06f, 3.2f))
            .With<MeshRenderer>(shown => (shown.Mesh, shown.CastsShadow) = (mesh, false)));

    private static void BuildStar(MeshBuilder mesh)
    {
        (mesh.ColourSpread, mesh.Glow) = (0.02f, 70);
        foreach (var side in Sides)
            for (var i = 0; i < 2 * Points; i++)
                mesh.Triangle(Vec(0, 0, 0.05f * side), Corner(i), Corner(i + 1), i % 2 == 0 ? Palette.Red : Color.Hex("F0B23E"), Vector3.Zero);

        static Vector3 Corner(int i)
        {
            var (sine, cosine) = MathF.SinCos(i * MathF.PI / Points);
            return (i % 2 == 0 ? 0.2f : 0.075f) * Vec(sine, cosine, 0);
        }
    }
}
