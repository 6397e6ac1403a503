namespace Drelan.Kesh.Common.Database;

/// <summary>All records of one kind.</summary>
public interface IDatabase<T> where T : IInfo
{
    /// <summary>The record of that name; throws when there is none.</summary>
    T GetInfo(string entityName);

    IReadOnlyList<T> GetEntities();
}
