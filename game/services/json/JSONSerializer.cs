using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Global.JSON;

[Singleton]
public sealed class JSONSerializer : Component, IJSONSerializer
{
    public string Serialize(object? obj)
    {
        using var writer = new JsonWriter();
        writer.Write(obj, typeof(object));
        return writer.Finish();
    }

    public object? Deserialize(string str) => Deserialize<object>(str);

    public T? Deserialize<T>(string str) =>
        new JsonReader().TryRead(new JsonDocument(str).Root, typeof(T), null, out var value) && value is T fitting ? fitting : default;
}
