using System.Numerics;
using Drelan.Kesh.Content.Meshes;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Quest.Track;
using static Drelan.Kesh.Content.Meshes.Shorthand;

namespace Drelan.Kesh.Content.Effects;

/// <summary>
/// Signs that hang over things in the world. The quest tracker shows an arrow where the next task is, and a star where something
/// new can be made. An exclamation mark hangs over characters who have something to say. All glow a little for the night, and
/// dissolve when they hide the player from the camera.
/// </summary>
public static class WorldSigns
{
    private const int Points = 4;

    private static readonly Mesh star = new(BuildStar);

    private static readonly Mesh call = new(BuildCall);

    /// <param name="name">The tag by which the quest tracker finds the thing.</param>
    /// <param name="height">Height of the arrow's tip above the thing's origin, in metres.</param>
    public static ObjectBuilder Signed(this ObjectBuilder thing, string name, float height)
    {
        thing.With<TrackedElement>(out var tracked, made => (made.Name, made.UpdateAfterRegister) = (name, true));
        return thing
            .Child("Next", sign => sign.Hangs(WorldArrows.Hanging, height, 0.5f).Kept(built => tracked.Track = built))
            .Child("New", sign => sign.Hangs(star, height + 0.75f, 1).Kept(built => tracked.New = built));
    }

    /// <param name="height">Height of the sign's foot, in metres.</param>
    /// <param name="keep">Receives the renderer of the sign, which the caller shows and tints.</param>
    public static ObjectBuilder Calls(this ObjectBuilder somebody, float height, Action<MeshRenderer> keep) => somebody
        .Child("Attention", sign => sign.Hangs(call, height, 1).Kept(built => keep(built.GetBelow<MeshRenderer>(inactiveToo: true)!)));

    private static ObjectBuilder Hangs(this ObjectBuilder sign, Mesh mesh, float height, float scale) => sign
        .At(0, height, 0).Inactive().With<RotateToCamera>(turn => turn.YRotationOnly = true)
        .Child("Shape", shape => shape.Scaled(scale).With<FloatingItem>(bob => (bob.Amplitude, bob.Speed) = (0.06f, 3.2f))
            .With<MeshRenderer>(shown => (shown.Mesh, shown.CastsShadow, shown.Dissolves) = (mesh, false, true)));

    private static void BuildStar(MeshBuilder mesh)
    {
        (mesh.ColourSpread, mesh.Glow) = (0.02f, 70);
        foreach (var side in Sides)
            for (var i = 0; i < 2 * Points; i++)
                mesh.Triangle(
                    Vec(0, 0, 0.05f * side), Corner(i), Corner(i + 1), i % 2 == 0 ? Palette.Red : Color.Hex("F0B23E"), Vector3.Zero);

        static Vector3 Corner(int i)
        {
            var (sine, cosine) = MathF.SinCos(i * MathF.PI / Points);
            return (i % 2 == 0 ? 0.2f : 0.075f) * Vec(sine, cosine, 0);
        }
    }

    /// <summary>An exclamation mark of honey-coloured wood with a dark rim.</summary>
    private static void BuildCall(MeshBuilder mesh)
    {
        mesh.ColourSpread = 0.02f;
        foreach (var side in Sides)
        {
            // A dark rim fills the gap above the dot. If it glowed, the mark would look like a plank.
            Board(0.035f, Palette.LogDark, 0.03f, glow: 0);
            Board(0.045f, WorldArrows.Honey, 0, glow: 110);

            void Board(float depth, Color colour, float rim, byte glow)
            {
                mesh.Glow = glow;
                Bar(0.2f - rim, 0.05f + rim, 0.62f + rim, 0.095f + rim);
                Bar(-rim, 0.07f + rim, 0.13f + rim, 0.07f + rim);

                void Bar(float low, float lowWidth, float high, float highWidth) => mesh.Quad(
                    Vec(-lowWidth, low, depth * side), Vec(lowWidth, low, depth * side),
                    Vec(highWidth, high, depth * side), Vec(-highWidth, high, depth * side), colour, Vec(0, (low + high) / 2, 0));
            }
        }
    }
}
