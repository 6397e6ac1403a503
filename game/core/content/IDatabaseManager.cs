using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Common.Database;

/// <summary>Finds every content record by its name, which is its content tag.</summary>
public interface IDatabaseManager : IBean
{
    bool ContainsInfo(string infoName);

    /// <summary>Returns the record with the name. If there is none, logs an error and returns null.</summary>
    IInfo? GetInfo(string infoName);

    /// <summary>
    /// Returns the record with the name. If there is none, or if it is no <typeparamref name="T"/>, logs an error and returns null.
    /// </summary>
    T? GetInfo<T>(string infoName) where T : class, IInfo;

    /// <summary>Returns a new list of all <typeparamref name="T"/> records, in the order of the content tables.</summary>
    List<T> GetAllInfoByType<T>() where T : class, IInfo;

    /// <summary>Whether a record with the name exists and is of the type.</summary>
    bool IsInfoType(string name, Type type);
}
