using System.Numerics;
using Drelan.Kesh.Content.Meshes;
using static Drelan.Kesh.Content.Building.BuildingGrid;

namespace Drelan.Kesh.Content.Building;

/// <summary>
/// Faces in the middle of things that nobody can see through, see <see cref="Mesh.Occluders"/>. Window panes count as well.
/// </summary>
internal static class OccluderFaces
{
    public static Vector3[][] Wall(float width, Opening opening) => opening == Opening.Door
        ?
        [
            Upright(-width / 2, -opening.Half, 0, Cell), Upright(opening.Half, width / 2, 0, Cell),
            Upright(-opening.Half, opening.Half, opening.Top, Cell),
        ]
        : [Upright(-width / 2, width / 2, 0, Cell)];

    /// <summary>
    /// Adds a sheet inside the wall, which is visible from the street only. Shadows use simpler meshes, and the sun would shine through
    /// the slits between their logs, under the roof and at the corners.
    /// </summary>
    public static void KeepSunOut(MeshBuilder mesh, Vector3[][] wall)
    {
        foreach (var face in wall)
            mesh.Even(face[0], face[1], face[2], face[3], Palette.LogDark, Vector3.UnitZ);
    }

    public static Vector3[][] Leaf(float width, float height) => [Upright(0, width, 0, height)];

    public static Vector3[][] Gable(float size) => [[new(-size / 2, 0, 0), new(size / 2, 0, 0), new(size / 2, size, 0)]];

    public static Vector3[][] Floor(float size)
    {
        const float y = -0.04f;
        var half = size / 2;
        return [[new(-half, y, -half), new(half, y, -half), new(half, y, half), new(-half, y, half)]];
    }

    public static Vector3[][] Roof(float size, RoofForm form) =>
    [
        .. from slope in Slope.Of(size, form)
           let ends = (Low: slope.Ends(0, 0), High: slope.Ends(size, 0))
           select new[] { (ends.Low.From, 0), (ends.Low.To, 0), (ends.High.To, size), (ends.High.From, size) }
               .Select(at => Vector3.Transform(slope.At(at.Item1, at.Item2, 0), RoofPlan.Placement(size, form))).ToArray(),
    ];

    private static Vector3[] Upright(float left, float right, float bottom, float top) =>
        [new(left, bottom, 0), new(right, bottom, 0), new(right, top, 0), new(left, top, 0)];
}
