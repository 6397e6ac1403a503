namespace Drelan.Kesh.Mission.Building;

/// <summary>
/// Recognises the second click of a double click while the player builds. A quick click after a turn to another place is a click of its
/// own, so players can build or take down piece after piece as fast as they aim.
/// </summary>
/// <param name="distance">How far away the player can build, in metres.</param>
internal sealed class AimedClicks(BuilderAim builderAim, float distance)
{
    /// <summary>
    /// How far from the place of the last click the player has to turn to mean another one, in metres. More than a hand shakes during a
    /// double click, but less than between two pieces of a row, even of one that leads away from the player.
    /// </summary>
    private const float SamePlace = 0.3f;

    private readonly ClickTimer sinceChange = new();
    private Aim? last;

    /// <summary>
    /// Whether a click now is the second one of a double click. Only a turn of the player makes it a click of its own, as the camera also
    /// moves when a new piece pushes it aside or lifts the player.
    /// </summary>
    public bool IsDoubleClick => sinceChange.IsDoubleClick
        && (last is not { } before || builderAim.Find(distance) is not { } aim
            || (before with { Way = aim.Way }).AwayFrom(before.Point) < SamePlace);

    /// <summary>Has to be called when a click would now do something else than before.</summary>
    public void NoteChange()
    {
        sinceChange.Restart();
        last = builderAim.Find(distance);
    }
}
