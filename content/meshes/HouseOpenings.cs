using System.Numerics;
using static Drelan.Kesh.Content.Meshes.HousePlan;
using static Drelan.Kesh.Content.Meshes.Shorthand;

namespace Drelan.Kesh.Content.Meshes;

/// <summary>Builds the openings of a log house: a door with steps, and painted windows that glow at night.</summary>
internal sealed class HouseOpenings(MeshBuilder mesh, HousePlan plan)
{
    public void Build()
    {
        Door();
        Windows();
    }

    private void Door()
    {
        ref var random = ref mesh.Random;
        var doorX = plan.Width * 0.26f;
        mesh.Box(Vec(doorX, Floor + 0.95f, plan.Front + 0.02f), Vec(0.52f, 1.02f, 0.05f), Palette.Plank * 0.9f);
        for (var i = 0; i < 4 && !plan.Simple; i++)
        {
            mesh.Box(
                Vec(doorX - 0.36f + i * 0.24f, Floor + 0.95f, plan.Front - 0.04f), Vec(0.108f, 0.92f, 0.02f),
                Mix(Palette.Plank, Palette.Log, random.Next()));
        }
        mesh.Box(Vec(doorX, Floor + 1.98f, plan.Front - 0.03f), Vec(0.70f, 0.10f, 0.07f), Palette.Linen * 0.95f);
        if (!plan.Simple)
            mesh.Strip(
                Vec(doorX - 0.62f, Floor + 1.91f, plan.Front - 0.105f), Vector3.UnitX, Vector3.UnitY, -Vector3.UnitZ, 1.24f, 0.14f,
                Palette.Linen, plan.Accent, Palette.Ochre);
        mesh.Box(Vec(doorX - 0.6f, Floor + 0.95f, plan.Front - 0.02f), Vec(0.07f, 1, 0.06f), Palette.Linen * 0.93f);
        mesh.Box(Vec(doorX + 0.6f, Floor + 0.95f, plan.Front - 0.02f), Vec(0.07f, 1, 0.06f), Palette.Linen * 0.93f);
        mesh.Log(
            Vec(doorX + 0.28f, Floor + 0.9f, plan.Front - 0.06f), Vec(doorX + 0.28f, Floor + 1.1f, plan.Front - 0.06f), 0.02f, 0.02f, 5,
            Palette.Char);

        for (var i = 0; i < 3 && !plan.Simple; i++)
        {
            mesh.Box(
                Vec(doorX, Floor - 0.12f - i * 0.14f, plan.Front - 0.22f - i * 0.26f), Vec(0.75f, 0.06f, 0.17f),
                Palette.Plank * (1 - 0.05f * i));
        }
    }

    private void Windows()
    {
        Window(Vec(-plan.Width * 0.24f, Floor + 1.35f, plan.Front + 0.04f), Vector3.UnitX, -Vector3.UnitZ);
        if (plan.Width > 7)
            Window(Vec(-plan.Width * 0.02f - 0.1f, Floor + 1.35f, plan.Front + 0.04f), Vector3.UnitX, -Vector3.UnitZ);
        Window(Vec(-plan.HalfWidth - LogRadius + 0.03f, Floor + 1.45f, 0), -Vector3.UnitZ, -Vector3.UnitX);
        Window(Vec(plan.HalfWidth + LogRadius - 0.03f, Floor + 1.45f, 0), Vector3.UnitZ, Vector3.UnitX);
    }

    private void Window(Vector3 centre, Vector3 right, Vector3 outwards)
    {
        var up = Vector3.UnitY;
        void Slab(float left, float rightEnd, float bottom, float top, float thickness, Color colour)
        {
            var middle = centre + right * ((left + rightEnd) / 2) + up * ((bottom + top) / 2);
            Vector3 Corner(int x, int y, int z) =>
                middle
                + right * (x * (rightEnd - left) / 2)
                + up * (y * (top - bottom) / 2)
                + outwards * (z > 0 ? thickness : -0.06f);
            mesh.Quad(Corner(-1, -1, 1), Corner(1, -1, 1), Corner(1, 1, 1), Corner(-1, 1, 1), colour, middle);
            if (plan.Simple)
                return;
            mesh.Quad(Corner(-1, 1, -1), Corner(1, 1, -1), Corner(1, 1, 1), Corner(-1, 1, 1), colour, middle);
            mesh.Quad(Corner(-1, -1, -1), Corner(1, -1, -1), Corner(1, -1, 1), Corner(-1, -1, 1), colour * 0.8f, middle);
            mesh.Quad(Corner(-1, -1, -1), Corner(-1, 1, -1), Corner(-1, 1, 1), Corner(-1, -1, 1), colour * 0.9f, middle);
            mesh.Quad(Corner(1, -1, -1), Corner(1, 1, -1), Corner(1, 1, 1), Corner(1, -1, 1), colour * 0.9f, middle);
        }

        mesh.ColourSpread = 0.02f;
        mesh.Glow = 100;
        Slab(-0.36f, 0.36f, -0.42f, 0.42f, 0.02f, Color.Hex("F2B45A"));
        mesh.Glow = 0;
        Slab(-0.025f, 0.025f, -0.42f, 0.42f, 0.05f, Palette.Linen);
        Slab(-0.36f, 0.36f, 0.08f, 0.13f, 0.05f, Palette.Linen);
        Slab(-0.46f, -0.36f, -0.48f, 0.5f, 0.07f, Palette.Linen);
        Slab(0.36f, 0.46f, -0.48f, 0.5f, 0.07f, Palette.Linen);
        Slab(-0.54f, 0.54f, -0.56f, -0.44f, 0.10f, Palette.Linen);
        Slab(-0.56f, 0.56f, 0.44f, 0.54f, 0.10f, plan.Accent);

        var gable = centre + up * 0.54f + outwards * 0.05f;
        mesh.Triangle(gable - right * 0.56f, gable + right * 0.56f, gable + up * 0.34f, Palette.Linen, gable - outwards);
        mesh.Triangle(
            gable - right * 0.26f + outwards * 0.01f + up * 0.05f, gable + right * 0.26f + outwards * 0.01f + up * 0.05f,
            gable + up * 0.22f + outwards * 0.01f, plan.Accent, gable - outwards);
        foreach (var side in Sides)
        {
            Slab(Math.Min(side * 0.50f, side * 0.84f), Math.Max(side * 0.50f, side * 0.84f), -0.46f, 0.46f, 0.04f, plan.Accent);
            var shutter = centre + right * (side * 0.67f) + outwards * 0.05f;
            mesh.Quad(
                shutter - right * 0.12f, shutter - up * 0.2f, shutter + right * 0.12f, shutter + up * 0.2f, Palette.Linen,
                shutter - outwards);
            mesh.Quad(
                shutter - right * 0.05f + outwards * 0.006f, shutter - up * 0.09f + outwards * 0.006f,
                shutter + right * 0.05f + outwards * 0.006f, shutter + up * 0.09f + outwards * 0.006f, Palette.Ochre,
                shutter - outwards);
        }
        mesh.ColourSpread = 0.05f;
    }
}
