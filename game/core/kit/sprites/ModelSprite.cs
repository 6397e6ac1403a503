using System.IO.Compression;
using System.Numerics;

namespace Drelan.Kesh.Common.Kit;

/// <summary>A small picture of a 3D model. Rendered when it is first shown, or before that by <see cref="Prepare"/>.</summary>
/// <param name="parts">The meshes of the model with their positions.</param>
/// <param name="side">The direction that the model is seen from.</param>
/// <param name="scale">
/// Size of the model in the picture. Below 1 it is smaller than would fit, to show that it is the small variant of another.
/// </param>
public sealed class ModelSprite(IReadOnlyList<(Mesh Mesh, Vector3 Place)> parts, Vector3 side, float scale = 1) : Sprite
{
    private const int Pixels = 192;

    /// <summary>
    /// The compressed pixels. About a hundred pictures are prepared before any is shown, and compressed they take a twentieth of
    /// the memory.
    /// </summary>
    private readonly Lazy<byte[]> packed = new(() => Pack(new MeshPainter(Pixels).Paint(parts, side, scale)));

    private Texture? picture;

    /// <summary>Renders the picture now, unless that has happened already. Can be called on any thread.</summary>
    public void Prepare() => _ = packed.Value;

    protected override void Paint(Painter painter, Rect area, Color tint)
    {
        var size = MathF.Min(area.Width, area.Height);
        picture ??= new(Pixels, Pixels, Unpack(packed.Value), shrinks: true);
        painter.Draw(picture, new(MathF.Round(area.Centre.X - size / 2), MathF.Round(area.Centre.Y - size / 2), size, size), tint);
    }

    private static byte[] Pack(ReadOnlySpan<byte> pixels)
    {
        var packed = new byte[BrotliEncoder.GetMaxCompressedLength(pixels.Length)];
        return BrotliEncoder.TryCompress(pixels, packed, out var length, quality: 2, window: 18)
            ? packed[..length]
            : throw new InvalidOperationException("The picture could not be compressed.");
    }

    private static byte[] Unpack(byte[] packed)
    {
        var pixels = new byte[Pixels * Pixels * 4];
        return BrotliDecoder.TryDecompress(packed, pixels, out _)
            ? pixels
            : throw new InvalidOperationException("The compressed picture is damaged.");
    }
}
