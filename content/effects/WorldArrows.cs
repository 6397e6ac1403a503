using System.Numerics;
using Drelan.Kesh.Content.Meshes;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.TargetMark;
using static Drelan.Kesh.Content.Meshes.Shorthand;

namespace Drelan.Kesh.Content.Effects;

/// <summary>
/// Carved arrows that show the way: one hangs over a place, and one in front of the camera tells where to turn. They are on the
/// layer <see cref="Layers.Interface"/>, which films leave out.
/// </summary>
public static class WorldArrows
{
    private const float Thickness = 0.07f;

    internal static readonly Color Honey = Color.Hex("F0B23E");

    /// <summary>Half of the arrow's outline from the tip on, in metres.</summary>
    private static readonly Vector2[] half = [new(0, 0), new(0.42f, 0.44f), new(0.17f, 0.38f), new(0.13f, 1.0f)];

    /// <summary>An arrow whose tip points down.</summary>
    internal static readonly Mesh Hanging = new(Carve) { NeverSimplified = true };

    /// <summary>The arrow over a place to which the player should go.</summary>
    [Template("Marks/WorldArrow")]
    public static SceneObject Arrow(TemplateBuilder t) => t
        .With<WorldTargetMark>()
        .With<RotateToCamera>(turn => turn.YRotationOnly = true)
        .Child("Arrow", arrow => arrow.OnLayer(Layers.Interface)
            .With<FloatingItem>(bob => (bob.Amplitude, bob.Speed) = (0.12f, 3.2f))
            .With<MeshRenderer>(shown => (shown.Mesh, shown.CastsShadow, shown.Dissolves) = (Hanging, false, true)));

    /// <summary>The arrow in front of the camera, see <see cref="TurnSign"/>.</summary>
    [Template("Marks/WorldPointer")]
    public static SceneObject Pointer(TemplateBuilder t) => t
        .Child("Sign", sign => sign.OnLayer(Layers.Interface).With<TurnSign>().With<MeshRenderer>(shown => shown.CastsShadow = false));

    /// <summary>Cuts the arrow out of a board, with a red inlay on both sides.</summary>
    private static void Carve(MeshBuilder mesh)
    {
        (mesh.ColourSpread, mesh.Glow) = (0.02f, 70);
        var middle = Vec(0, 0.5f, 0);
        foreach (var side in Sides)
        {
            Face(Thickness * side, 1, Honey);
            Face((Thickness + 0.006f) * side, 0.66f, Palette.Red);
            for (var i = 0; i + 1 < half.Length; i++)
                mesh.Quad(At(i, side, -Thickness), At(i + 1, side, -Thickness), At(i + 1, side, Thickness), At(i, side, Thickness), Honey,
                    Vec(0, (half[i].Y + half[i + 1].Y) / 2, 0));
        }
        mesh.Quad(At(3, -1, -Thickness), At(3, 1, -Thickness), At(3, 1, Thickness), At(3, -1, Thickness), Honey, middle);

        Vector3 At(int corner, int side, float depth) => Vec(half[corner].X * side, half[corner].Y, depth);

        void Face(float depth, float share, Color colour)
        {
            Vector3 Corner(int i, int side) => Vec(half[i].X * share * side, Mix(0.5f, half[i].Y, share), depth);
            foreach (var side in Sides)
                mesh.Triangle(Corner(0, 1), Corner(1, side), Corner(2, side), colour, middle);
            mesh.Triangle(Corner(0, 1), Corner(2, -1), Corner(2, 1), colour, middle);
            mesh.Quad(Corner(2, -1), Corner(2, 1), Corner(3, 1), Corner(3, -1), colour, middle);
        }
    }
}
