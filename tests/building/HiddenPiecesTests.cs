using System.Numerics;
using Drelan.Kesh.Content.Building;

namespace Drelan.Kesh.Tests.Building;

/// <summary>Most pieces of a house are hidden by its walls and roofs, and need not be drawn.</summary>
public sealed class HiddenPiecesTests
{
    private const int Rays = 400;

    [Theory]
    [InlineData(nameof(HouseDrawings.Inn))]
    [InlineData(nameof(HouseDrawings.Farm))]
    public void Visible_pieces_of_a_house_are_drawn_and_hidden_ones_are_not(string name)
    {
        var drawing = ClosedHouseTests.Drawing(name);
        var (shell, random, view) = (new Shell(drawing), new SeededRandom(3), new RenderView());
        var (missing, hidden, looks) = (new List<string>(), 0, 0);
        for (var turn = 0f; turn < MathF.Tau; turn += 0.4f)
        {
            var way = new Vector3(MathF.Sin(turn), 0, MathF.Cos(turn));
            // Looks from inside a room, and from the street.
            foreach (var eye in new[] { new Vector3(0.3f, 1.7f, 0.2f), new Vector3(4, 2, 0) - way * 16 })
            {
                var look = Maths.Look(way);
                view.Set(ViewKind.Eye, Projections.View(eye, look), Projections.Perspective(60, 16 / 9f, 0.1f, 200), eye, -1, 0.1f, 200);
                view.Occlusion.Begin(view);
                foreach (var part in drawing.Parts)
                    view.Occlusion.Add(PlaceOf(part), part.Piece.Mesh);
                var left = drawing.Parts
                    .Where(part => view.Occlusion.Hides(PlaceOf(part), part.Piece.Mesh.Data.Low, part.Piece.Mesh.Data.High)).ToHashSet();
                (hidden, looks) = (hidden + left.Count, looks + drawing.Parts.Count);
                for (var i = 0; i < Rays; i++)
                {
                    var ray = Maths.Normal(Vector3.Transform(new Vector3(random.Spread(0.9f), random.Spread(0.5f), 1), look));
                    if (shell.Cast(eye, ray).Find(hit => hit.Seen) is { Distance: > 0 } seen && left.Contains(seen.Part))
                        missing.Add($"{seen.Part.Piece.Tag} at {seen.Part.Place:0.0} from {eye:0.0}");
                }
            }
        }
        // Slits of a few millimetres between the pieces don't count.
        Assert.True(missing.Count < looks / drawing.Parts.Count * Rays / 2000, string.Join(Environment.NewLine, missing));
        Assert.True(hidden > looks / 10, $"Only {hidden} pieces are hidden in {looks} looks.");
    }

    private static PieceInstance PlaceOf(Part part)
    {
        var place = new PieceInstance();
        place.Place(Matrix4x4.CreateFromQuaternion(Maths.Yaw(part.Yaw)) * Matrix4x4.CreateTranslation(part.Place));
        return place;
    }
}
