namespace Drelan.Engine;

/// <summary>Makes the pixels of a picture when they are first needed, and again after the window's size has changed.</summary>
public interface IPixmapMaker
{
    /// <summary>Creates a picture. Equal keys must give equal pictures. By convention, the numbers in a key are sizes in pixels.</summary>
    Pixmap Make(PixmapKey key);
}

public readonly record struct PixmapKey(IPixmapMaker Maker, int A = 0, int B = 0, int C = 0, int D = 0);

/// <summary>The place of a picture on the texture that all interface elements share, in pixels.</summary>
public readonly record struct Patch(short X, short Y, short Width, short Height)
{
    public bool IsEmpty => Width == 0;
}
