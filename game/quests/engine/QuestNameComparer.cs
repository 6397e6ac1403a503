namespace Drelan.Kesh.Mission.Quest;

/// <summary>Orders quests by tag. Tags that differ only in a number at the end are ordered by that number.</summary>
internal sealed class QuestNameComparer : IComparer<string>
{
    public static readonly QuestNameComparer Instance = new();

    public int Compare(string? x, string? y)
    {
        var (first, second) = (Split(x!), Split(y!));
        var order = string.CompareOrdinal(first.Stem, second.Stem);
        return order != 0 ? order : first.Number.CompareTo(second.Number);
    }

    private static (string Stem, int Number) Split(string name)
    {
        var stem = name.TrimEnd([.. "0123456789"]);
        return (stem, int.TryParse(name.AsSpan(stem.Length), out var number) ? number : -1);
    }
}
