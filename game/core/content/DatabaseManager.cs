using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Common.Database;

/// <summary>Indexes the records of all content tables by name when it starts.</summary>
[Singleton]
public sealed class DatabaseManager : Component, IDatabaseManager, IPostResolved
{
    private readonly OrderedDictionary<string, IInfo> indexedDatabase = new(StringComparer.Ordinal);

    /// <summary>The tables to index. Records are listed in the order of their tables.</summary>
    public IEnumerable<Database> Databases { get; set; } = [];

    /// <summary>Builds the index anew. Throws if two records have the same name.</summary>
    public void PostResolved()
    {
        indexedDatabase.Clear();
        foreach (var database in Databases)
            foreach (var info in database.Records)
                Add(info);
    }

    public bool ContainsInfo(string infoName) => indexedDatabase.ContainsKey(infoName);

    public IInfo? GetInfo(string infoName)
    {
        if (indexedDatabase.TryGetValue(infoName, out var info))
            return info;
        Engine.Log.Error($"[{infoName}] not found", this);
        Engine.Log.Error($"Not found name=[{infoName}]", this);
        return null;
    }

    public T? GetInfo<T>(string infoName) where T : class, IInfo
    {
        var info = GetInfo(infoName);
        if (info is null or T)
            return info as T;
        Engine.Log.Error(
            $"InvalidCastException name=[{infoName}] class=[{info.GetType().FullName}] to class=[{typeof(T).FullName}]", this);
        return null;
    }

    public List<T> GetAllInfoByType<T>() where T : class, IInfo => [.. indexedDatabase.Values.OfType<T>()];

    public bool IsInfoType(string name, Type type) =>
        indexedDatabase.TryGetValue(name, out var info) && type.IsInstanceOfType(info);

    private void Add(IInfo info)
    {
        var name = info.GetName();
        if (indexedDatabase.TryGetValue(name, out var first))
            Engine.Log.Error($"Duplicate name key [{name}] in types [{first.GetType().FullName}] and [{info.GetType().FullName}]", this);
        indexedDatabase.Add(name, info);
    }
}
