using Drelan.Kesh.Common.Kit;

namespace Drelan.Kesh.Mission.Inventory;

/// <summary>Lets the player select stacks in his bag with the arrow keys, use them with Enter, and throw them away with Delete.</summary>
internal sealed class BagKeys(ItemGridPanel panel)
{
    /// <summary>The slot from which the arrow keys lead on, even if its stack is gone by now. -1 to begin at the first one.</summary>
    public int Start { get; set; } = -1;

    /// <summary>Called in each frame in which the screen gets the player's keys.</summary>
    public void Handle(ItemGrid bag)
    {
        var grid = bag.SceneObject;
        // Tab may have led to another item than the selected one: to a stack, or to something that the player wears.
        var marked = GridKeys.FocusAround(grid)?.Get<ItemSlot>();
        var focused = marked?.SceneObject.Get<ItemUISlot>();
        if (GridKeys.Step(grid) is var step and not 0)
        {
            Start = focused?.SlotIndex ?? Start;
            Walk(bag.Cells, Start < 0 ? 1 : step);
        }
        else if (GridKeys.IsPressed(grid, Key.Enter))
            panel.UseSelectedItem();
        else if (GridKeys.IsPressed(grid, Key.Delete) && (marked is null || focused is { IsBoxItem: false, Item: not null }))
        {
            if (focused is not null)
                Select(focused.SlotIndex);
            panel.AskToDropSelectedItem();
        }
    }

    /// <summary>
    /// Selects the next slot in a direction that holds something. If there is none, and the search began at a slot that isn't selected,
    /// selects that one or, if it is empty, searches the other way.
    /// </summary>
    private void Walk(IReadOnlyList<ItemUISlot> cells, int step)
    {
        var next = Next(cells, step);
        if (next < 0 && Start != panel.GetSelectedSlot())
            next = cells.ElementAtOrDefault(Start)?.Item is null ? Next(cells, -Math.Sign(step)) : Start;
        if (next < 0)
            return;
        Select(next);
        GridKeys.Reveal(cells[next]);
    }

    /// <summary>Returns the next slot in a direction that holds something, or -1.</summary>
    private int Next(IReadOnlyList<ItemUISlot> cells, int step)
    {
        for (var slot = Start + step; slot >= 0 && slot < cells.Count; slot += step)
            if (cells[slot].Item is not null)
                return slot;
        return -1;
    }

    private void Select(int slot)
    {
        panel.SelectItem(slot);
        panel.PointerUp();
    }
}
