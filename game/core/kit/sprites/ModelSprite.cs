using System.IO.Compression;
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

    /// <summary>A hundred of them are made before anybody wants to see one: they wait in a twentieth of the space.</summary>
    private readonly Lazy<byte[]> packed = new(() => Pack(new MeshPainter(Pixels).Paint(parts, side, scale)));

    private Texture? picture;

    /// <summary>Makes the picture now, if nobody has yet.</summary>
    public void Prepare() => _ = packed.Value;

    protected override void Paint(Painter painter, Rect area, Color tint)
    {
        var size = MathF.Min(area.Width, area.Height);
        painter.Draw(picture ??= new(Pixels, Pixels, Unpack(packed.Value), shrinks: true), new(MathF.Round(area.Centre.X - size / 2), MathF.Round(area.Centre.Y - size / 2), size, size), tint);
    }

    private static byte[] Pack(ReadOnlySpan<byte> pixels)
    {
        var packed = new byte[BrotliEncoder.GetMaxCompressedLength(pixels.Length)];
        return BrotliEncoder.TryCompress(pixels, packed, out var length, quality: 2, window: 18) ? packed[..length] : throw new InvalidOperationException("A picture can't be packed.");
    }

    private static byte[] Unpack(byte[] packed)
    {
        var pixels = new byte[Pixels * Pixels * 4];
        return BrotliDecoder.TryDecompress(packed, pixels, out _) ? pixels : throw new InvalidOperationException("A packed picture is damaged.");
    }
}
