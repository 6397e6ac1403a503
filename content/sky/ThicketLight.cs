using System.Numerics;

namespace Drelan.Kesh.Content.Sky;

/// <summary>Brightens the shade while the player is in a thicket of the living world, see <see cref="LightSets.InThicket"/>.</summary>
public sealed class ThicketLight() : LightAroundPlayer(Speed)
{
    /// <summary>Share of a change that the light catches up with in a second. Eyes take a moment to get used to the dark.</summary>
    private const float Speed = 1;

    /// <summary>
    /// Distance from the player at which the component looks for thickets, in metres. It is more than half the width of a footpath, so that
    /// paths between spruces are lit as well.
    /// </summary>
    private const float Reach = 6;

    private const int Directions = 8;

    private float thicket;

    protected override LightSet Approach(Vector3 place, float share)
    {
        thicket = Maths.Lerp(thicket, ThicketAround(place), share);
        return LightSets.InThicket(Renderer.Of(Engine).Light, thicket);
    }

    /// <summary>Returns how much of the surroundings is thicket, from 0 to 1.</summary>
    private float ThicketAround(Vector3 place)
    {
        var found = 0;
        for (var i = 0; i < Directions; i++)
            if (IsThicket(place + LightSet.Direction(i * 360f / Directions, 0) * Reach))
                found++;
        return found / (float)Directions;
    }
}
