using System.Numerics;
using Drelan.Kesh.Content.Meshes;
using static Drelan.Kesh.Content.Meshes.Shorthand;

namespace Drelan.Kesh.Content.Land;

/// <summary>Plants that are higher than grass: tall herbs, and young trees that spread from the forest into the meadow.</summary>
public static class MeadowMeshes
{
    /// <summary>Tansy, with flat heads of small yellow buttons.</summary>
    public static readonly Mesh Tansy = Herb(201, (mesh, top, isFar) =>
    {
        if (isFar)
        {
            // A shallow dome, which looks round from every side and hides the end of the stem.
            Vector3 Rim(int corner) => top + FlowerMeshes.Around(corner * 1.2566f, 0.07f) - Vec(0, 0.035f, 0);
            for (var i = 0; i < 5; i++)
                mesh.SoftTriangle(top, Rim(i), Rim(i + 1), Color.Hex("CB8C28"), Color.Hex("B5781E"), Color.Hex("B5781E"), Vec(0, 1, 0));
            return;
        }
        ref var random = ref mesh.Random;
        for (var i = 0; i < 6; i++)
        {
            var place = top + FlowerMeshes.Around(i * 2.4f, 0.028f * i * 0.45f) + Vec(0, random.Spread(0.008f), 0);
            mesh.Ball(place, Vec(0.026f, 0.016f, 0.026f), 0, 0, up => Mix(Color.Hex("B5781E"), Palette.Ochre, up.Y * 0.5f + 0.5f));
        }
    });

    /// <summary>Willowherb, with rosy spires.</summary>
    public static readonly Mesh Willowherb = Herb(202, (mesh, top, isFar) =>
    {
        var blossoms = isFar ? 8 : 22;
        for (var i = 0; i < blossoms; i++)
        {
            var share = i / (float)blossoms;
            var place = top + Vec(0, 0.08f - 0.36f * share, 0);
            var reach = 0.012f + 0.06f * share;
            var tip = place + FlowerMeshes.Around(i * 2.4f, reach) + Vec(0, isFar ? 0.04f : 0.014f, 0);
            var side = FlowerMeshes.Around(i * 2.4f + 1.57f, (0.008f + 0.017f * share) * (isFar ? 2 : 1));
            var color = mesh.Vary(Mix(Color.Hex("8E4A78"), Color.Hex("CF7FA6"), share));
            mesh.SoftTriangle(place, tip + side, tip - side, color * 0.7f, color, color * 1.12f, Vec(0, 1, 0));
        }
    });

    public static readonly Mesh YoungBirch = new((mesh, detail) =>
    {
        mesh.Flex = 0.3f;
        mesh.Log(Vec(0, -0.1f, 0), Vec(0.06f, 1.5f, 0.03f), 0.028f, 0.012f, 5, Palette.BirchBark);
        foreach (var (centre, radii)
            in new[] { (Vec(0.04f, 1.05f, 0), Vec(0.34f, 0.32f, 0.34f)), (Vec(0.05f, 1.5f, 0.04f), Vec(0.25f, 0.42f, 0.25f)) })
            mesh.Leaves(centre, radii, detail == 0 ? 46 : 12, detail == 0 ? 0.15f : 0.32f, Palette.BirchDark, Palette.BirchLight,
                Vec(0, 1.2f, 0), 0.5f, -1);
    }, 203, 22) { TwoSided = true, Outline = 0.5f };

    private static Mesh Herb(uint seed, Action<MeshBuilder, Vector3, bool> head) => new((mesh, detail) =>
    {
        var isFar = detail > 0;
        ref var random = ref mesh.Random;
        (mesh.Flex, mesh.FlexHeight) = (0.5f, 1);
        for (var i = 0; i < 6; i++)
        {
            mesh.BeginPart(i);
            var root = FlowerMeshes.Around(i * 2.4f, 0.12f + 0.04f * i);
            var top = root * 1.35f + Vec(0, random.Between(0.62f, 0.95f), 0);
            if (isFar)
            {
                // Each stalk is pointed. The second one fills in where the first gets too thin to be visible.
                mesh.Stalk(root, top, 0.011f, Palette.MeadowLush);
                mesh.Stalk(top, root, 0.007f, Palette.MeadowLush);
            }
            else
                mesh.Log(root, top, 0.009f, 0.006f, 3, Palette.MeadowLush);
            for (var k = 0; k < 9; k += isFar ? 3 : 1)
            {
                var place = Vector3.Lerp(root, top, 0.12f + k * 0.085f);
                var (tip, side) =
                    (FlowerMeshes.Around(k * 2.2f + i, 0.13f - k * 0.009f), FlowerMeshes.Around(k * 2.2f + i + 1.57f, 0.018f));
                var color = mesh.Vary(Mix(Palette.BushDark, Palette.BushLight, k / 9f));
                mesh.SoftTriangle(
                    place, place + tip * 0.5f + side, place + tip - Vec(0, 0.03f, 0), color * 0.8f, color, color * 1.15f, Vec(0, 1, 0));
                mesh.SoftTriangle(
                    place, place + tip - Vec(0, 0.03f, 0), place + tip * 0.5f - side, color * 0.8f, color * 1.15f, color, Vec(0, 1, 0));
            }
            head(mesh, top, isFar);
        }
    }, seed, 14) { TwoSided = true, Outline = 0.3f };
}
