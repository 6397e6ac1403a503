using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Global.JSON;

/// <summary>Turns records into the text form that saves and services use, and back. Safe on any thread.</summary>
public interface IJSONSerializer : IBean
{
    /// <summary>The value's text, with its type written down at the outermost level.</summary>
    string Serialize(object? obj);

    /// <summary>Builds what the text says it is. Throws a <see cref="FormatException"/> when the text is malformed.</summary>
    object? Deserialize(string str);

    /// <inheritdoc cref="Deserialize(string)"/>
    T? Deserialize<T>(string str);
}
