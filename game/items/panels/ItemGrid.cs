namespace Drelan.Kesh.Mission.Inventory;

/// <summary>
/// A grid with as many cells as needed. Cells that are no longer needed are kept, as the player may be dragging the picture of one.
/// </summary>
public sealed class ItemGrid : Component
{
    private readonly List<ItemUISlot> made = [];

    public Template Cell { get; set; } = null!;

    /// <summary>The cells in use.</summary>
    public IReadOnlyList<ItemUISlot> Cells { get; private set; } = [];

    public IReadOnlyList<ItemUISlot> Resize(int count)
    {
        while (made.Count < count)
            made.Add(Cell.Instantiate(SceneObject).Get<ItemUISlot>()!);
        for (var i = 0; i < made.Count; i++)
        {
            made[i].SceneObject.SetActive(i < count);
            if (i >= count)
                made[i].SetEmpty(-1, null);
        }
        return Cells.Count == count ? Cells : Cells = made[..count];
    }

    public void DeselectAll()
    {
        foreach (var cell in Cells)
            cell.SetSelected(false);
    }
}
