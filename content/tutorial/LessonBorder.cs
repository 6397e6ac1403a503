using System.Numerics;

namespace Drelan.Kesh.Content.Tutorial;

/// <summary>Invisible walls that keep players near the start glade and the hill of Veles during the lessons.</summary>
public static class LessonBorder
{
    private const float Height = 80, Thickness = 3;

    /// <summary>The middle of the enclosed area, and half its size, in metres.</summary>
    public static readonly Vector2 Centre = new(8, 50), HalfSize = new(58, 100);

    public static readonly Template Template = new("Lessons/Border", Make);

    private static SceneObject Make(TemplateBuilder t)
    {
        foreach (var side in new[] { Vector2.UnitX, -Vector2.UnitX, Vector2.UnitY, -Vector2.UnitY })
        {
            var (along, at) = (new Vector2(side.Y, side.X), Centre + side * HalfSize);
            var size = Vector2.Abs(side) * Thickness + Vector2.Abs(along) * HalfSize * 2;
            t.Child("Wall", wall => wall.At(at.X, 0, at.Y).OnLayer(GameLayers.Border)
                .With<BoxCollider>(box => box.Size = new(size.X, Height, size.Y)));
        }
        return t;
    }
}
