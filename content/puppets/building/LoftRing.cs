namespace Drelan.Kesh.Content.Puppets;

/// <summary>One ring of a loft: how far along it lies, its half sizes, and where its middle is.</summary>
/// <param name="Paint">Of the band up to the next ring; none keeps the builder's.</param>
/// <param name="Pattern">Row of the stitches on that band, see <see cref="Stitches"/>; 0 for none.</param>
/// <param name="Tilt">How much the ring rises towards the front.</param>
public readonly record struct LoftRing(
    float Along, float HalfWidth, float HalfDepth, float ShiftZ, float ShiftX, Paint? Paint, int Pattern, float Tilt);
