namespace Drelan.Kesh.Mission.Box;

/// <summary>What a player wants to move between a box and his bag.</summary>
/// <param name="From">The slot it comes from, where one stack is meant.</param>
/// <param name="To">The slot it goes to.</param>
public readonly record struct BoxMove(BoxMoveKind Kind, int From = -1, int To = -1);

public enum BoxMoveKind
{
    PutIn,
    TakeOut,
    WithinBox,

    /// <summary>More of all that the box holds already.</summary>
    PutInAlike,
    PutInAll,
    TakeOutAll,
}
