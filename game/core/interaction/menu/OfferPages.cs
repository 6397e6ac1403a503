namespace Drelan.Kesh.Mission.CommonGameUI.InteractMenu;

/// <summary>Splits what doesn't fit into the menu at once.</summary>
internal static class OfferPages
{
    /// <param name="offered">In the order of the menu.</param>
    /// <param name="rows">The most options of a page; 0 puts everything on one.</param>
    /// <returns>At least one page. What is aside has pages of its own.</returns>
    public static List<InteractOptionData[]> Split(InteractOptionData[] offered, int rows)
    {
        if (rows == 0 || offered.Length <= rows && offered.All(option => option.IsAside == offered[0].IsAside))
            return [offered];
        // Nobody turns a page for what can never be done.
        return [.. offered.Where(option => option.IsAvailable || option.Callback is not null).GroupBy(option => option.IsAside).SelectMany(group => group.Chunk(rows))];
    }
}
