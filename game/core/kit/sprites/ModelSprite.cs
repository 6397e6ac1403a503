using System.Numerics;

namespace Drelan.Kesh.Common.Kit;

/// <summary>
/// A small picture of a thing, taken once from its own shape when it is first seen. It can be made on any thread ahead of that.
/// </summary>
/// <param name="parts">Its shapes, each at its place.</param>
/// <param name="side">From where it is seen.</param>
/// <param name="scale">Below 1 shows it smaller than it could be, as small sisters are.</param>
public sealed class ModelSprite(IReadOnlyList<(Mesh Mesh, Vector3 Place)> parts, Vector3 side, float scale = 1) : Sprite
{
    private const int Pixels = 192;

    private readonly Lazy<Texture> picture = new(() => new Texture(Pixels, Pixels, new MeshPainter(Pixels).Paint(parts, side, scale), shrinks: true));

    /// <summary>Makes the picture now, if nobody has yet.</summary>
    public void Prepare() => _ = picture.Value;

    protected override void Paint(Painter painter, Rect area, Color tint)
    {
        var size = MathF.Min(area.Width, area.Height);
        painter.Draw(picture.Value, new(MathF.Round(area.Centre.X - size / 2), MathF.Round(area.Centre.Y - size / 2), size, size), tint);
    }
}
