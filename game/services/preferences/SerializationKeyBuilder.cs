using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Global.Preferences;

[Singleton]
public sealed class SerializationKeyBuilder : Component, ISerializationKeyBuilder
{
    /// <summary>The name of the entry that lists all keys. <see cref="Prefix"/> is put before it.</summary>
    public string Postfix { get; set; } = "";

    public string Prefix { get; set; } = "";

    public string GetSerializationPostfix() => Postfix;

    public string BuildKey(string incKey) => Prefix + incKey;
}
