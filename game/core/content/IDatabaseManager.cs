using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Common.Database;

/// <summary>Finds every record of authored content by its tag.</summary>
public interface IDatabaseManager : IBean
{
    bool ContainsInfo(string infoName);

    /// <summary>The record of that name, or null: then the error is logged.</summary>
    IInfo? GetInfo(string infoName);

    /// <summary>
    /// The record of that name, or null when there is none or it is no <typeparamref name="T"/>: then the error is logged.
    /// </summary>
    T? GetInfo<T>(string infoName) where T : class, IInfo;

    /// <summary>A new list of all records that are a <typeparamref name="T"/>, in the order of the content.</summary>
    List<T> GetAllInfoByType<T>() where T : class, IInfo;

    /// <summary>Whether the name belongs to a record of that type.</summary>
    bool IsInfoType(string name, Type type);
}
