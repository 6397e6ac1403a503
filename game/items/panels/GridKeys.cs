using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.Inventory;

/// <summary>Lets the player move through a grid with the arrow keys.</summary>
internal static class GridKeys
{
    /// <summary>
    /// By how many cells the player wants to move in this frame, or 0. Takes the key press, so that it doesn't move the focus between
    /// buttons too. Leaves it if Tab has led out of the grid, for instance into the chest beside the bag.
    /// </summary>
    public static int Step(SceneObject grid)
    {
        var keys = grid.Engine.Module<InputDevices>().Keys;
        if (grid.Engine.Module<UserInterface>().IsTyping || FocusAround(grid)?.IsWithin(grid) == false)
            return 0;
        var columns = grid.Get<GridLayout>()?.Columns ?? 1;
        var (forward, back) = grid.Rect().IsMirrored ? (Key.Left, Key.Right) : (Key.Right, Key.Left);
        return keys.TakeRepeat(forward) ? 1
            : keys.TakeRepeat(back) ? -1
            : keys.TakeRepeat(Key.Down) ? columns
            : keys.TakeRepeat(Key.Up) ? -columns
            : 0;
    }

    /// <summary>
    /// Returns the index of the entry that the player selects with an arrow key in this frame, or -1. The keys lead on from the entry that
    /// Tab has led to, if any, and from the selected one otherwise.
    /// </summary>
    /// <param name="entries">The entries of the grid in their order. Inactive ones at the end are not in use.</param>
    /// <param name="selected">Index of the selected entry, or -1.</param>
    public static int Next(SceneObject grid, IReadOnlyList<Component> entries, int selected)
    {
        var step = Step(grid);
        if (step == 0)
            return -1;
        var (from, focused) = (selected, FocusAround(grid));
        for (var i = 0; i < entries.Count; i++)
            if (focused?.IsWithin(entries[i].SceneObject) == true)
                from = i;
        var next = from + step;
        if (next < 0 || next >= entries.Count || !entries[next].IsActive)
            next = from;
        return next == selected ? -1 : next;
    }

    /// <summary>
    /// Whether a key was pressed. Takes the key press, so that nothing else reacts to it. Ignores Tab with Shift, which moves the focus
    /// between buttons.
    /// </summary>
    public static bool IsPressed(SceneObject grid, Key key)
    {
        var devices = grid.Engine.Module<InputDevices>();
        return !grid.Engine.Module<UserInterface>().IsTyping && !(key == Key.Tab && devices.IsShiftDown) && devices.Keys.Take(key);
    }

    /// <summary>Returns what Tab has led to in the same screen as the grid, or null.</summary>
    public static SceneObject? FocusAround(SceneObject grid) =>
        grid.Engine.Module<UserInterface>().KeyStop?.SceneObject is { } focused && focused.GetAbove<IView>() == grid.GetAbove<IView>()
            ? focused
            : null;

    /// <summary>Scrolls just far enough to show the cell.</summary>
    public static void Reveal(Component cell) => cell.SceneObject.GetAbove<ScrollView>()?.Reveal(cell.Rect());
}
