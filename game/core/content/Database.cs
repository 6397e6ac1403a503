namespace Drelan.Kesh.Common.Database;

/// <summary>A table of content records. <see cref="DatabaseManager"/> indexes all tables.</summary>
public abstract class Database
{
    internal abstract IEnumerable<IInfo> Records { get; }
}

/// <summary>
/// A table of content records of one type. Each type has its own class: <c>class PetsDatabase(...) :
/// Database&lt;PetInfo&gt;(...)</c>.
/// </summary>
public abstract class Database<T>(IEnumerable<T> entities) : Database, IDatabase<T> where T : class, IInfo
{
    private readonly IReadOnlyList<T> entities = [.. entities];

    internal sealed override IEnumerable<IInfo> Records => entities;

    public IReadOnlyList<T> GetEntities() => entities;

    public T GetInfo(string entityName)
    {
        foreach (var entity in entities)
            if (entity.GetName() == entityName)
                return entity;
        throw new KeyNotFoundException($"No entity with name `{entityName}` in Database: {GetType().FullName}");
    }
}
