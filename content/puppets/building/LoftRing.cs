namespace Drelan.Kesh.Content.Puppets;

/// <summary>One ring of a loft: its position along the loft, half its width and depth, and the offset of its middle.</summary>
/// <param name="Paint">Paint of the band up to the next ring, or null for the current paint of the builder.</param>
/// <param name="Pattern">Pattern of that band as a row of <see cref="Stitches"/>, or 0 for none.</param>
/// <param name="Tilt">Slope of the ring: how much it rises per metre towards the front.</param>
public readonly record struct LoftRing(
    float Along, float HalfWidth, float HalfDepth, float ShiftZ, float ShiftX, Paint? Paint, int Pattern, float Tilt);
