/*
 * Keeps one cell per recipe and marks the selected one. Show matches the cells to the recipes by
 * position, and Select then sets the mark by recipe name.
 */
namespace Drelan.Kesh.Mission.Craft;

/// <summary>The list of recipes to choose from.</summary>
public sealed class RecipeList : Component
{
    private readonly List<CraftUISlot> cells = [];

    public Template Cell { get; set; } = null!;

    /// <summary>Shown when the list is empty.</summary>
    public SceneObject? Nothing { get; set; }

    public IReadOnlyList<CraftUISlot> Cells => cells;

    /// <summary>Index of the selected cell, or -1.</summary>
    public int Selected => cells.FindIndex(cell => cell.IsSelected);

    public void Show(IReadOnlyList<ICraftScheme> schemes, Func<string, bool> isUnlocked, Action<string> chosen)
    {
        while (cells.Count < schemes.Count)
            cells.Add(Cell.Instantiate(SceneObject).Get<CraftUISlot>()!);
        // Surplus cells go from the end, and the object is destroyed before its entry is removed.
        // With 5 cells and 3 recipes, cells 4 and 3 go.
        for (; cells.Count > schemes.Count; cells.RemoveAt(cells.Count - 1))
            cells[^1].SceneObject.Destroy();
        for (var i = 0; i < schemes.Count; i++)
            cells[i].SetData(schemes[i], isUnlocked(schemes[i].GetName()), chosen);
        Nothing?.SetActive(schemes.Count == 0);
    }

    /// <summary>
    /// A name that no cell has clears the selection, so Selected becomes -1.
    /// </summary>
    public void Select(string scheme)
    {
        foreach (var cell in cells)
            cell.SetSelected(cell.Scheme?.GetName() == scheme);
    }
}
