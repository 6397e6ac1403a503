namespace Drelan.Kesh.Common.Database;

/// <summary>A table of content records of one type.</summary>
public interface IDatabase<T> where T : IInfo
{
    /// <summary>Returns the record with the name. Throws if there is none.</summary>
    T GetInfo(string entityName);

    IReadOnlyList<T> GetEntities();
}
