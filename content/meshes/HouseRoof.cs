using System.Numerics;
using static Drelan.Kesh.Content.Meshes.Shorthand;

namespace Drelan.Kesh.Content.Meshes;

/// <summary>Builds the roof of a log house: thatch or boards, carved barge boards, and horse heads on the gables.</summary>
internal sealed class HouseRoof(MeshBuilder mesh, HousePlan plan)
{
    public void Build()
    {
        Roof();
        Finials();
    }

    private void Roof()
    {
        foreach (var side in Sides)
        {
            RoofCourses(side);
            BargeBoards(side);
        }

        mesh.Log(
            plan.Ridge + Vec(-plan.HalfRoof - 0.15f, 0.12f, 0), plan.Ridge + Vec(plan.HalfRoof + 0.15f, 0.12f, 0), 0.13f, 0.13f, 7,
            Palette.LogDark, Palette.LogCut);
    }

    // Bundles of straw, or boards, from the eaves up, each course over the one below
    private void RoofCourses(int side)
    {
        ref var random = ref mesh.Random;
        var down = Down(side);
        var outwards = Outwards(side);
        var rows = !plan.Thatched ? 1 : plan.Simple ? 4 : 7;
        var columns = (int)(2 * plan.HalfRoof / (plan.Thatched ? 0.27f : 0.30f) / (plan.Simple ? 3 : 1));
        var columnWidth = 2 * plan.HalfRoof / columns;

        if (plan.Simple)
        {
            // The whole underside is one face, as it is visible below the gables.
            var (end, eaves) = (Vec(plan.HalfRoof, 0, 0), plan.Ridge + down * plan.RoofLength);
            mesh.Quad(plan.Ridge - end, plan.Ridge + end, eaves + end, eaves - end, Palette.ThatchDark * 0.6f, plan.Ridge + outwards * 9);
        }
        for (var row = rows - 1; row >= 0; row--)
        {
            for (var column = 0; column < columns; column++)
            {
                var x = -plan.HalfRoof + (column + 0.5f) * columnWidth;
                var from = plan.RoofLength * row / rows - (row == 0 ? 0 : 0.18f);
                var to = plan.RoofLength * (row + 1) / rows + (plan.Thatched ? random.Between(0.02f, 0.2f) : random.Between(-0.04f, 0.1f));
                var thickness = plan.Thatched ? random.Between(0.10f, 0.17f) : random.Between(0.03f, 0.06f);
                var lift = plan.Thatched ? 0.05f * (rows - row) * 0.3f + 0.03f : 0.03f;

                var centre = plan.Ridge + Vec(x, 0, 0) + down * ((from + to) / 2) + outwards * (lift + thickness * 0.3f);
                var across = Vec(columnWidth * 0.56f, 0, 0);
                var along = down * ((to - from) / 2);
                var up = outwards * thickness;
                var colour = plan.Thatched
                    ? Mix(Palette.Thatch, Palette.ThatchDark, random.Next() * 0.7f + (row == rows - 1 ? 0.1f : 0))
                    : Mix(Palette.Plank, Palette.PlankGrey, random.Next() * 0.8f);
                if (random.Next() < 0.07f)
                    colour = Mix(colour, Palette.Moss, 0.65f);

                Vector3 Corner(int x1, int y1, int z1) =>
                    centre + across * x1 + along * y1 + up * (z1 > 0 ? (y1 > 0 ? 1f : 0.25f) : -0.2f);
                mesh.Quad(Corner(-1, -1, 1), Corner(1, -1, 1), Corner(1, 1, 1), Corner(-1, 1, 1), colour, centre);
                mesh.Quad(
                    Corner(-1, 1, -1), Corner(1, 1, -1), Corner(1, 1, 1), Corner(-1, 1, 1), colour * (plan.Simple ? 1.3f : 0.72f), centre);
                if (plan.Simple)
                    continue;
                mesh.Quad(Corner(-1, -1, -1), Corner(-1, 1, -1), Corner(-1, 1, 1), Corner(-1, -1, 1), colour * 0.85f, centre);
                mesh.Quad(Corner(1, -1, -1), Corner(1, 1, -1), Corner(1, 1, 1), Corner(1, -1, 1), colour * 0.85f, centre);
                mesh.Quad(Corner(-1, -1, -1), Corner(1, -1, -1), Corner(1, 1, -1), Corner(-1, 1, -1), colour * 0.5f, centre);
            }
        }
    }

    // Carved boards with a saw edge along the gable
    private void BargeBoards(int side)
    {
        var down = Down(side);
        var outwards = Outwards(side);

        foreach (var end in Sides)
        {
            var x = end * (plan.HalfRoof + 0.04f);
            var top = plan.Ridge + Vec(x, 0.10f, 0);
            var bottom = top + down * (plan.RoofLength + 0.12f);
            mesh.Quad(
                top + outwards * 0.10f, bottom + outwards * 0.10f, bottom - outwards * 0.18f, top - outwards * 0.18f,
                Palette.Linen * 0.93f, Vec(0, top.Y, 0));
            var teeth = plan.Simple ? 0 : (int)(plan.RoofLength / 0.2f);
            for (var i = 0; i < teeth; i++)
            {
                var tooth = Vector3.Lerp(top, bottom, (i + 0.5f) / teeth) - outwards * 0.18f;
                mesh.Triangle(tooth - down * 0.1f, tooth + down * 0.1f, tooth - outwards * 0.12f, plan.Accent, Vec(0, top.Y, 0));
                mesh.Ball(
                    Vector3.Lerp(top, bottom, (i + 0.5f) / teeth) - outwards * 0.04f + Vec(end * 0.012f, 0, 0),
                    Vec(0.008f, 0.04f, 0.04f), 0, 0, _ => plan.Accent);
            }
        }
    }

    // Horse heads, sawn from planks
    private void Finials()
    {
        foreach (var side in Sides)
        {
            var origin = plan.Ridge + Vec(side * (plan.HalfRoof + 0.1f), 0.15f, 0);
            Vector3 At(float across, float up, float thickness) => origin + Vec(side * across, up, thickness);
            (float, float)[] outline =
            [
                (-0.10f, -0.1f), (0.13f, -0.05f), (0.20f, 0.25f), (0.16f, 0.45f), (0.42f, 0.36f), (0.47f, 0.48f), (0.25f, 0.68f),
                (0.18f, 0.84f), (0.10f, 0.70f), (-0.06f, 0.48f)];
            foreach (var face in Sides)
            {
                for (var i = 0; i < outline.Length; i++)
                {
                    var next = outline[(i + 1) % outline.Length];
                    mesh.Triangle(
                        At(outline[i].Item1, outline[i].Item2, face * 0.045f), At(next.Item1, next.Item2, face * 0.045f),
                        At(0.10f, 0.40f, face * 0.045f), Palette.Log, At(0.12f, 0.4f, 0));
                }
            }

            for (var i = 0; i < outline.Length && !plan.Simple; i++)
            {
                var next = outline[(i + 1) % outline.Length];
                var from = At(outline[i].Item1, outline[i].Item2, -0.045f);
                var to = At(next.Item1, next.Item2, -0.045f);
                mesh.Quad(from, to, to + Vec(0, 0, 0.09f), from + Vec(0, 0, 0.09f), Palette.LogDark, At(0.10f, 0.40f, 0));
            }
        }
    }

    private Vector3 Down(int side) => Vector3.Normalize(Vec(0, -plan.RoofHeight, side * plan.HalfDepth));

    private Vector3 Outwards(int side) => Vector3.Normalize(Vec(0, plan.HalfDepth, side * plan.RoofHeight));
}
