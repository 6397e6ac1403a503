namespace Drelan.Kesh.Mission.CommonGameUI.InteractMenu;

/// <summary>Splits the interaction options into pages if they don't all fit into the menu.</summary>
internal static class OptionPages
{
    /// <param name="offered">The options, in the order of the menu.</param>
    /// <param name="rows">The most options on a page. 0 puts all options on one page.</param>
    /// <returns>At least one page. Options that come last have pages of their own.</returns>
    public static List<InteractOptionData[]> Split(InteractOptionData[] offered, int rows)
    {
        if (rows == 0 || offered.Length <= rows && offered.All(option => option.ComesLast == offered[0].ComesLast))
            return [offered];
        return [.. offered.Where(option => option.IsAvailable || option.Callback is not null).GroupBy(option => option.ComesLast)
            .SelectMany(group => Worth([.. group], rows).Chunk(rows)).DefaultIfEmpty([])];
    }

    /// <summary>
    /// Keeps only the first unavailable options, which come last: they fill the page after the available ones and tell what is
    /// missing. Nobody would turn further pages for the others.
    /// </summary>
    private static IEnumerable<InteractOptionData> Worth(InteractOptionData[] group, int rows) =>
        group.Take((group.Count(option => option.HasKey) / rows + 1) * rows);
}
