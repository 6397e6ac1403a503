using System.Numerics;

namespace Drelan.Kesh.Content.Sky;

/// <summary>
/// Lights the spirit world around the player: with glowing mist in thickets, which would be black otherwise, and with moonlight elsewhere.
/// </summary>
public sealed class SpiritLight() : LightAroundPlayer(Speed)
{
    /// <summary>Share of a change that the light catches up with in a second. The mist must not follow every jump.</summary>
    private const float Speed = 1.5f;

    private float height;
    private float thicket;

    protected override LightSet Approach(Vector3 place, float share)
    {
        height = Maths.Lerp(height, place.Y, share);
        thicket = Maths.Lerp(thicket, IsThicket(place) ? 1 : 0, share);
        return LightSets.SpiritAt(height, thicket);
    }
}
