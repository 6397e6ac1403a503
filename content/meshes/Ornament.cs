using System.Numerics;

namespace Drelan.Kesh.Content.Meshes;

/// <summary>Folk ornament: a strip of diamonds, as on towels and window frames.</summary>
public static class Ornament
{
    public static void Strip(
        this MeshBuilder mesh, Vector3 corner, Vector3 right, Vector3 up, Vector3 normal, float length, float height, Color cloth,
        Color thread, Color accent)
    {
        mesh.ColourSpread = 0.02f;
        var behind = corner - normal;
        mesh.Quad(corner, corner + right * length, corner + right * length + up * height, corner + up * height, cloth, behind);
        var count = Math.Max(1, (int)(length / height + 0.5f));
        var width = length / count;
        var lift = normal * 0.006f;
        for (var i = 0; i < count; i++)
        {
            var middle = corner + right * (width * (i + 0.5f)) + up * (height * 0.5f) + lift;
            mesh.Quad(
                middle - right * width * 0.42f, middle - up * height * 0.38f, middle + right * width * 0.42f,
                middle + up * height * 0.38f, thread, behind);
            var top = middle + lift;
            mesh.Quad(
                top - right * width * 0.17f, top - up * height * 0.15f, top + right * width * 0.17f, top + up * height * 0.15f,
                i % 2 == 0 ? cloth : accent, behind);
        }
        mesh.ColourSpread = 0.05f;
    }
}
