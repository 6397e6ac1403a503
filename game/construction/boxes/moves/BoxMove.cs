namespace Drelan.Kesh.Mission.Box;

/// <summary>What a player wants to move between a box and his bag.</summary>
/// <param name="From">The slot that a single stack comes from.</param>
/// <param name="To">The slot that a single stack goes to. -1 for any: the stack is merged with others or goes to a free slot.</param>
public readonly record struct BoxMove(BoxMoveKind Kind, int From = -1, int To = -1);

public enum BoxMoveKind
{
    PutIn,
    TakeOut,
    WithinBox,

    /// <summary>Puts in all items of the kinds that the box holds already.</summary>
    PutInAlike,
    PutInAll,
    TakeOutAll,
}
