using Drelan.Kesh.Content.Meshes;
using static Drelan.Kesh.Content.Meshes.Shorthand;

namespace Drelan.Kesh.Content.Items;

/// <summary>Builds the meshes of food that lies on the ground.</summary>
internal static class FoodShapes
{
    private static readonly Color steam = Color.Hex("F4EEDC");

    public static void Build(MeshBuilder mesh, LootShape shape, Color light, Color dark)
    {
        switch (shape)
        {
            case LootShape.Apple:
                mesh.Ball(Vec(0, 0.08f, 0), Vec(0.085f, 0.08f, 0.085f), 2, 0, up => Mix(dark, light, 0.5f + up.Y * 0.5f));
                mesh.Log(Vec(0, 0.14f, 0), Vec(0.015f, 0.19f, 0), 0.007f, 0.006f, 4, Palette.LogDark);
                mesh.Ball(Vec(0.045f, 0.175f, 0), Vec(0.035f, 0.006f, 0.018f), 0, 0, _ => Palette.BirchDark);
                break;
            case LootShape.Berry:
                for (var i = 0; i < 8; i++)
                    mesh.Ball(LootShapes.Around(i, i < 5 ? 0.055f : 0.025f) + Vec(0, i < 5 ? 0.03f : 0.075f, 0), 0.034f, 1,
                        i % 2 == 0 ? light : dark);
                mesh.Ball(Vec(0.06f, 0.08f, 0.02f), Vec(0.05f, 0.006f, 0.03f), 0, 0, _ => Palette.BirchDark);
                break;
            case LootShape.Mushroom:
                mesh.Log(Vec(0, 0, 0), Vec(0, 0.11f, 0), 0.035f, 0.028f, 7, steam);
                mesh.Loft([new(Vec(0, 0.1f, 0), 0.1f, dark), new(Vec(0, 0.14f, 0), 0.085f, light), new(Vec(0, 0.175f, 0), 0.035f, light)],
                    9, 0, true, true);
                break;
            case LootShape.Cone:
                for (var i = 0; i < 5; i++)
                    mesh.Log(Vec(0, 0.02f + i * 0.032f, 0), Vec(0, 0.06f + i * 0.032f, 0), 0.07f - i * 0.012f, 0.045f - i * 0.009f, 8,
                        i % 2 == 0 ? dark : light, dark, turn: i * 0.4f);
                break;
            case LootShape.Jar:
                mesh.Loft(
                    [new(Vec(0, 0, 0), 0.06f, dark), new(Vec(0, 0.05f, 0), 0.085f, light), new(Vec(0, 0.12f, 0), 0.075f, light),
                        new(Vec(0, 0.15f, 0), 0.045f, dark)],
                    10, 0, true, true);
                mesh.Log(Vec(0, 0.15f, 0), Vec(0, 0.175f, 0), 0.055f, 0.05f, 8, Palette.Linen, Palette.Linen);
                break;
            case LootShape.Roll:
                LootShapes.Lying(mesh, 0.065f, 0.16f, 10, light, dark);
                mesh.Log(Vec(0, 0.062f, -0.015f), Vec(0, 0.062f, 0.015f), 0.068f, 0.068f, 10, Palette.Red);
                break;
            case LootShape.Lump:
                for (var i = 0; i < 4; i++)
                    mesh.Ball(LootShapes.Around(i, 0.06f) + Vec(0, 0.035f, 0), Vec(0.055f, 0.04f, 0.05f), 1, 0.2f, _ => dark * 0.6f);
                break;
            case LootShape.Bug: Bug(mesh, light, dark); break;
            case LootShape.Fish: Fish(mesh, light, dark); break;
            case LootShape.Meat:
                mesh.Ball(Vec(0, 0.06f, 0.03f), Vec(0.09f, 0.06f, 0.12f), 2, 0.06f, up => Mix(dark, light, 0.5f + up.Y * 0.5f));
                mesh.Log(Vec(0, 0.055f, -0.05f), Vec(0, 0.05f, -0.19f), 0.016f, 0.016f, 6, steam);
                mesh.Ball(Vec(0.014f, 0.05f, -0.2f), 0.024f, 0, steam);
                mesh.Ball(Vec(-0.014f, 0.05f, -0.2f), 0.024f, 0, steam);
                break;
            case LootShape.Skewer:
                mesh.Log(Vec(0, 0.05f, -0.26f), Vec(0, 0.05f, 0.26f), 0.008f, 0.006f, 5, Palette.LogCut);
                for (var i = 0; i < 5; i++)
                    mesh.Ball(Vec(0, 0.05f, -0.14f + i * 0.07f), Vec(0.045f, 0.042f, 0.032f), 1, 0.08f, _ => i % 2 == 0 ? light : dark);
                break;
            case LootShape.Bowl:
                mesh.Loft([new(Vec(0, 0, 0), 0.06f, Palette.LogDark), new(Vec(0, 0.04f, 0), 0.11f, Palette.Log),
                    new(Vec(0, 0.08f, 0), 0.13f, Palette.Log)], 12, 0, false, true);
                mesh.Loft([new(Vec(0, 0.06f, 0), 0.115f, dark), new(Vec(0, 0.075f, 0), 0.12f, dark)], 12);
                for (var i = 0; i < 6; i++)
                    mesh.Ball(LootShapes.Around(i, 0.07f) + Vec(0, 0.08f, 0), Vec(0.03f, 0.02f, 0.03f), 0, 0.1f, _ => light);
                break;
        }
    }

    private static void Bug(MeshBuilder mesh, Color light, Color dark)
    {
        for (var i = 0; i < 4; i++)
            mesh.Ball(Vec(0, 0.04f, -0.09f + i * 0.045f), Vec(0.032f - i * 0.002f, 0.028f, 0.034f), 1, 0, _ => i % 2 == 0 ? light : dark);
        foreach (var side in Sides)
        {
            for (var i = 0; i < 3; i++)
                mesh.Log(Vec(side * 0.02f, 0.045f, -0.05f + i * 0.035f), Vec(side * 0.08f, 0, -0.07f + i * 0.05f), 0.006f, 0.004f, 4, dark);
            mesh.Log(Vec(side * 0.015f, 0.05f, 0.06f), Vec(side * 0.05f, 0.08f, 0.14f), 0.007f, 0.012f, 4, dark);
        }
    }

    private static void Fish(MeshBuilder mesh, Color light, Color dark)
    {
        mesh.Ball(Vec(0, 0.05f, 0), Vec(0.045f, 0.05f, 0.15f), 2, 0, up => up.Y > 0.2f ? dark : light);
        foreach (var side in Sides)
        {
            mesh.Triangle(Vec(0, 0.05f, -0.13f), Vec(side * 0.07f, 0.055f, -0.23f), Vec(0, 0.05f, -0.2f), dark, Vec(0, -1, 0));
            mesh.Ball(Vec(side * 0.036f, 0.065f, 0.1f), 0.009f, 0, Palette.Char);
        }
    }
}
