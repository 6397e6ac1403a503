using System.Numerics;
using Drelan.Kesh.Content.Meshes;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.TargetMark;
using static Drelan.Kesh.Content.Meshes.Shorthand;

namespace Drelan.Kesh.Content.Effects;

/// <summary>Carved arrows that show the way: one hangs over a place, one before the camera turns to the nearest.</summary>
public static class WorldArrows
{
    private const float Thickness = 0.07f;

    private static readonly Color honey = Color.Hex("F0B23E");

    /// <summary>Half of its outline from the tip on, in metres.</summary>
    private static readonly Vector2[] half = [new(0, 0), new(0.42f, 0.44f), new(0.17f, 0.38f), new(0.13f, 1.0f)];

    /// <summary>Hangs with its tip down.</summary>
    internal static readonly Mesh Hanging = new(mesh => Carve(mesh, corner => Vec(corner.X, corner.Y, corner.Z)));

    /// <summary>Lies with its tip forward, around its middle.</summary>
    private static readonly Mesh lying = new(mesh => Carve(mesh, corner => Vec(corner.X, corner.Z, 0.5f - corner.Y)));

    /// <summary>The arrow over a place to go to.</summary>
    [Template("Marks/WorldArrow")]
    public static SceneObject Arrow(TemplateBuilder t) => t
        .With<WorldTargetMark>()
        .With<RotateToCamera>(turn => turn.YRotationOnly = true)
        .Child("Arrow", arrow => arrow
            .With<FloatingItem>(bob => (bob.Amplitude, bob.Speed) = (0.12f, 3.2f))
            .With<MeshRenderer>(shown => (shown.Mesh, shown.CastsShadow) = (Hanging, false)));

    /// <summary>The pointer before the camera.</summary>
    [Template("Marks/WorldPointer")]
    public static SceneObject Pointer(TemplateBuilder t) => t
        .Child("Arrow", arrow => arrow.Scaled(0.2f).With<LeanToCamera>().With<MeshRenderer>(shown => (shown.Mesh, shown.CastsShadow) = (lying, false)));

    /// <summary>Cuts it out of a board, with a red inlay on both sides.</summary>
    private static void Carve(MeshBuilder mesh, Func<Vector3, Vector3> place)
    {
        (mesh.ColourSpread, mesh.Glow) = (0.02f, 70);
        var middle = place(new(0, 0.5f, 0));
        foreach (var side in Sides)
        {
            Face(Thickness * side, 1, honey);
            Face((Thickness + 0.006f) * side, 0.66f, Palette.Red);
            for (var i = 0; i + 1 < half.Length; i++)
                mesh.Quad(At(i, side, -Thickness), At(i + 1, side, -Thickness), At(i + 1, side, Thickness), At(i, side, Thickness), honey,
                    place(new(0, (half[i].Y + half[i + 1].Y) / 2, 0)));
        }
        mesh.Quad(At(3, -1, -Thickness), At(3, 1, -Thickness), At(3, 1, Thickness), At(3, -1, Thickness), honey, middle);

        Vector3 At(int corner, int side, float depth) => place(new(half[corner].X * side, half[corner].Y, depth));

        void Face(float depth, float share, Color colour)
        {
            Vector3 Corner(int i, int side) => place(new(half[i].X * share * side, Mix(0.5f, half[i].Y, share), depth));
            foreach (var side in Sides)
                mesh.Triangle(Corner(0, 1), Corner(1, side), Corner(2, side), colour, middle);
            mesh.Triangle(Corner(0, 1), Corner(2, -1), Corner(2, 1), colour, middle);
            mesh.Quad(Corner(2, -1), Corner(2, 1), Corner(3, 1), Corner(3, -1), colour, middle);
        }
    }
}
