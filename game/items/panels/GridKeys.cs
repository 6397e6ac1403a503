namespace Drelan.Kesh.Mission.Inventory;

/// <summary>Grids can be walked over with the arrow keys.</summary>
internal static class GridKeys
{
    /// <summary>How many cells further the player wants to go in this frame; 0 for nowhere. Buttons are not walked over then.</summary>
    public static int Step(SceneObject grid)
    {
        var keys = grid.Engine.Module<InputDevices>().Keys;
        var columns = grid.Get<GridLayout>()?.Columns ?? 1;
        return grid.Engine.Module<UserInterface>().IsTyping ? 0
            : keys.TakeRepeat(Key.Right) ? 1
            : keys.TakeRepeat(Key.Left) ? -1
            : keys.TakeRepeat(Key.Down) ? columns
            : keys.TakeRepeat(Key.Up) ? -columns
            : 0;
    }

    /// <summary>
    /// Whoever asks acts on it: nobody else hears of this press. Tab with Shift is for nobody: it goes to each button of a screen.
    /// </summary>
    public static bool IsPressed(SceneObject grid, Key key)
    {
        var devices = grid.Engine.Module<InputDevices>();
        return !grid.Engine.Module<UserInterface>().IsTyping && !(key == Key.Tab && devices.IsShiftDown) && devices.Keys.Take(key);
    }

    /// <summary>Moves a list just so far that the cell is seen.</summary>
    public static void Reveal(Component cell) => cell.SceneObject.GetAbove<ScrollView>()?.Reveal(cell.Rect());
}
