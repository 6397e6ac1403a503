using static Drelan.Kesh.Content.Meshes.HousePlan;
using static Drelan.Kesh.Content.Meshes.Shorthand;

namespace Drelan.Kesh.Content.Meshes;

/// <summary>Builds the walls of a log house: stone foot, logs, boarded gables and chimney.</summary>
internal sealed class HouseWalls(MeshBuilder mesh, HousePlan plan)
{
    public void Build()
    {
        // Walls are darker at the foot.
        mesh.Shade = place => Mix(0.62f, 1, Maths.SmoothStep(-0.1f, 1.5f, place.Y));
        Foundation();
        Walls();
        mesh.Shade = null;
        Gables();
        Chimney();
    }

    private void Foundation()
    {
        ref var random = ref mesh.Random;
        var stones = plan.Simple ? 8 : 14;
        for (var i = 0; i < stones; i++)
        {
            var (sine, cosine) = MathF.SinCos(i * MathF.Tau / stones);
            var stretch = 1 / MathF.Max(MathF.Abs(cosine), MathF.Abs(sine));
            mesh.Ball(
                Vec(cosine * stretch * plan.HalfWidth, 0.08f, sine * stretch * plan.HalfDepth),
                Vec(random.Between(0.28f, 0.42f), 0.3f, random.Between(0.28f, 0.42f)), plan.Simple ? 0 : 1, 0.08f,
                normal => normal.Y > 0.6f && i % 3 == 0 ? Palette.Moss : Palette.Stone * (0.85f + 0.2f * normal.Y));
        }
    }

    private void Walls()
    {
        ref var random = ref mesh.Random;
        // For distant views, square logs lie close together. On round ones, the sun on top of each would look like a row of bright dashes.
        var (sides, turn, radius) = plan.Simple ? (4, 0.785f, LogRadius * 1.25f) : (8, 0.39f, LogRadius);
        for (var i = 0; i < Courses; i++)
        {
            var level = Floor + i * LogRadius * 1.78f;
            var colour =
                Mix(Palette.Log, Palette.LogDark, random.Between(0, 0.35f) + (i < 1 ? 0.35f : 0)) * (plan.Simple && i % 2 == 0 ? 0.84f : 1);
            var overhang = 0.34f + random.Spread(0.07f);

            mesh.Log(
                Vec(-plan.HalfWidth - overhang, level, -plan.HalfDepth), Vec(plan.HalfWidth + overhang, level, -plan.HalfDepth), radius,
                radius, sides, colour, Palette.LogCut, turn: turn);
            mesh.Log(
                Vec(-plan.HalfWidth - overhang, level, plan.HalfDepth), Vec(plan.HalfWidth + overhang, level, plan.HalfDepth), radius,
                radius, sides, colour * 0.97f, Palette.LogCut, turn: turn);
            level += LogRadius * 0.89f;
            mesh.Log(
                Vec(-plan.HalfWidth, level, -plan.HalfDepth - overhang), Vec(-plan.HalfWidth, level, plan.HalfDepth + overhang), radius,
                radius, sides, colour * 1.03f, Palette.LogCut, turn: turn);
            mesh.Log(
                Vec(plan.HalfWidth, level, -plan.HalfDepth - overhang), Vec(plan.HalfWidth, level, plan.HalfDepth + overhang), radius,
                radius, sides, colour, Palette.LogCut, turn: turn);
        }

        mesh.Box(
            Vec(0, (WallTop + Floor) / 2, 0), Vec(plan.HalfWidth - 0.02f, (WallTop - Floor) / 2, plan.HalfDepth - 0.02f),
            Palette.LogDark * 0.55f);
    }

    private void Gables()
    {
        ref var random = ref mesh.Random;
        foreach (var side in Sides)
        {
            var planks = plan.Simple ? 6 : 12;
            var x = side * (plan.HalfWidth + 0.07f);
            for (var i = 0; i < planks; i++)
            {
                var seam = plan.Simple ? 0 : 0.025f;
                var (from, to) = (-plan.HalfDepth + plan.Depth * i / planks, -plan.HalfDepth + plan.Depth * (i + 1) / planks);
                var colour = Mix(Palette.Plank, Palette.Log, random.Next() * 0.6f);
                Board(x, from, to - seam, colour);
                if (seam > 0)
                    Board(x, to - seam, to, Palette.LogDark * 0.6f);
            }
        }

        // The boards end along the roof, so that the sky doesn't shine in.
        void Board(float x, float from, float to, Color colour) => mesh.Quad(
            Vec(x, WallTop - 0.1f, from), Vec(x, WallTop - 0.1f, to), Vec(x, Top(to), to), Vec(x, Top(from), from), colour,
            Vec(0, WallTop, 0));

        float Top(float z) => WallTop + plan.RoofHeight * (1 - MathF.Abs(z) / plan.HalfDepth);
    }

    private void Chimney()
    {
        mesh.Box(Vec(-plan.Width * 0.2f, WallTop + plan.RoofHeight + 0.05f, plan.HalfDepth * 0.3f), Vec(0.32f, 0.95f, 0.32f),
            Color.Hex("D9CDB8"), 0.92f);
        mesh.Box(Vec(-plan.Width * 0.2f, WallTop + plan.RoofHeight + 1.0f, plan.HalfDepth * 0.3f), Vec(0.40f, 0.08f, 0.40f),
            Color.Hex("A2573F"));
    }
}
