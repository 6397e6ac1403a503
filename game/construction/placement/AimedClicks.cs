using System.Numerics;

namespace Drelan.Kesh.Mission.Building;

/// <summary>
/// Recognises the second click of a double click while the player builds. A quick click at another place is a click of its own, so players
/// can build or take down piece after piece as fast as they turn or walk.
/// </summary>
/// <param name="distance">How far away the player can build, in metres.</param>
internal sealed class AimedClicks(BuilderAim builderAim, float distance)
{
    /// <summary>
    /// How far from the place of the last click the player has to look to mean another one, in metres. More than a hand shakes during a
    /// double click, but less than between two pieces of a row, even of one that leads away from the player.
    /// </summary>
    private const float SamePlace = 0.3f;

    private readonly ClickTimer sinceChange = new();
    private Vector3? place;

    public bool IsDoubleClick => sinceChange.IsDoubleClick
        && (place is not { } before || builderAim.Find(distance) is not { } aim || aim.AwayFrom(before) < SamePlace);

    /// <summary>Has to be called when a click would now do something else than before.</summary>
    public void NoteChange()
    {
        sinceChange.Restart();
        place = builderAim.Find(distance)?.Point;
    }
}
