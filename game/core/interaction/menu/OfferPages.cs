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
        return [.. offered.Where(option => option.IsAvailable || option.Callback is not null).GroupBy(option => option.IsAside)
            .SelectMany(group => Worth([.. group], rows).Chunk(rows)).DefaultIfEmpty([])];
    }

    /// <summary>What can't be done stands last. Its first lines tell why; nobody turns a page for the others.</summary>
    private static IEnumerable<InteractOptionData> Worth(InteractOptionData[] group, int rows) =>
        group.Take((group.Count(option => option.HasKey) / rows + 1) * rows);
}
