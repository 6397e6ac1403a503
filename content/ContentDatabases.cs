using Drelan.Kesh.Common.Database;

namespace Drelan.Kesh.Content;

/// <summary>All tables of authored records. Lists of all records of a kind come out in this order.</summary>
public static class ContentDatabases
{
    public static IEnumerable<Database> All => [];
}
