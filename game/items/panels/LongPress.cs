namespace Drelan.Kesh.Mission.Inventory;

/// <summary>Notices when the player holds the pointer down on a cell for a while.</summary>
internal sealed class LongPress
{
    /// <summary>Seconds for which a cell must be held.</summary>
    private const float Time = 0.5f;

    /// <summary>Seconds for which the cell has been held; null if none is held.</summary>
    private float? held;

    public void Begin() => held = 0;

    public void End() => held = null;

    /// <summary>Called once a frame. Returns true in the frame in which the cell has been held long enough.</summary>
    public bool Advance(float seconds)
    {
        // Counts only a part of long frames, which may have begun before the tap and end long after it.
        held += Math.Min(seconds, Time / 5);
        if (held is null or < Time)
            return false;
        held = null;
        return true;
    }
}
