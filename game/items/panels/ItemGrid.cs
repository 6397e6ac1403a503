namespace Drelan.Kesh.Mission.Inventory;

/// <summary>
/// Shows as many cells as are wanted. Those no longer wanted are kept: the picture of one of them may be in the player's hand.
/// </summary>
public sealed class ItemGrid : Component
{
    private readonly List<ItemUISlot> made = [];

    /// <summary>Makes a cell.</summary>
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
