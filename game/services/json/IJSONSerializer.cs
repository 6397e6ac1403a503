using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Global.JSON;

/// <summary>Converts records to the text format of saves and services, and back. Can be used on any thread.</summary>
public interface IJSONSerializer : IBean
{
    /// <summary>Returns the value as text, including its type.</summary>
    string Serialize(object? obj);

    /// <summary>Creates the object that the text describes. Throws a <see cref="FormatException"/> if the text is malformed.</summary>
    object? Deserialize(string str);

    /// <inheritdoc cref="Deserialize(string)"/>
    T? Deserialize<T>(string str);
}
