namespace Drelan.Kesh.Global.JSON;

/// <summary>Creates an object from its parsed text. Parts of the text that don't fit are skipped.</summary>
internal sealed class JsonReader
{
    private readonly Dictionary<string, object> instances = [];
    private string? newId;

    /// <summary>Reads a part of the object. Returns false if the text does not fit the declared type.</summary>
    public bool TryRead(JsonValue json, Type declared, object? existing, out object? value)
    {
        value = null;
        try
        {
            var type = declared.IsGenericType ? Nullable.GetUnderlyingType(declared) ?? declared : declared;
            if (json.Kind == JsonKind.Null)
                return !declared.IsValueType || type != declared;
            value = Read(json, type, existing);
            return true;
        }
        catch (Exception exception) when (exception is FormatException or OverflowException or ArgumentException or InvalidCastException
            or NotSupportedException or MissingMethodException or System.Reflection.TargetInvocationException)
        {
            return false;
        }
    }

    /// <summary>Registers an instance under its id. Has to be called before the instance is filled, as its parts may refer to it.</summary>
    public void Created(object instance)
    {
        if (newId is not null)
            instances[newId] = instance;
        newId = null;
    }

    private object? Read(JsonValue json, Type declared, object? existing)
    {
        var metadata = JsonMetadata.Of(json);
        if (metadata.Reference is { } reference)
            return instances.TryGetValue(reference, out var instance) && declared.IsInstanceOfType(instance)
                ? instance
                : throw new FormatException($"No object of the right type has the id {reference}.");
        var type = declared;
        if (metadata.Type is { } name)
        {
            var named = TypeNames.Find(name) ?? throw new FormatException($"The type {name} is unknown.");
            if (declared.IsAssignableFrom(named))
                type = named;
        }
        newId = metadata.Id;
        type = TypeNames.Concrete(type, metadata.Content.Kind);
        return JsonConverter.Of(type).Read(this, metadata.Content, existing?.GetType() == type ? existing : null);
    }
}
