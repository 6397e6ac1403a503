/*
 * Converts collections whose element type is known only at run time. For picks a Filling, which
 * hides whether elements are added, enqueued or pushed, and returns null if the type is no such
 * collection. Write lists the elements in the order of enumeration. Read fills the existing
 * collection, or a new one, in the order that the Filling asks for. ArrayConverter uses
 * WriteElements as well.
 */
using System.Collections;

namespace Drelan.Kesh.Global.JSON;

/// <summary>Reads and writes lists, sets, queues and other collections.</summary>
internal sealed class CollectionConverter(Type type, Type element, CollectionConverter.Filling filling) : JsonConverter
{
    public override bool IsShared => !type.IsValueType;

    public static CollectionConverter? For(Type type)
    {
        // Queue and Stack do not implement the generic ICollection, so the search below would miss
        // them. Walking through the base types also finds classes derived from them.
        for (var at = type; at is not null; at = at.BaseType)
            if (at.IsGenericType && at.GetGenericTypeDefinition() is var generic)
                if (generic == typeof(Queue<>))
                    return new(type, at.GetGenericArguments()[0], Make(typeof(QueueFilling<>), at.GetGenericArguments()[0]));
                else if (generic == typeof(Stack<>))
                    return new(type, at.GetGenericArguments()[0], Make(typeof(StackFilling<>), at.GetGenericArguments()[0]));
        return Arguments(type, typeof(ICollection<>)) is [var element]
            ? new(type, element, Make(typeof(CollectionFilling<>), element))
            : null;
    }

    public static void WriteElements(JsonWriter writer, IEnumerable elements, Type element)
    {
        writer.Text.Add('[');
        var first = true;
        foreach (var part in elements)
        {
            if (!first)
                writer.Text.Add(',');
            first = false;
            writer.Write(part, element);
        }
        writer.Text.Add(']');
    }

    public override void Write(JsonWriter writer, object value) => WriteElements(writer, (IEnumerable)value, element);

    public override object? Read(JsonReader reader, JsonValue json, object? existing)
    {
        if (json.Kind != JsonKind.Array)
            throw new FormatException($"A collection was expected, not {json.Kind}.");
        var collection = existing ?? Activator.CreateInstance(type, nonPublic: true)!;
        reader.Created(collection);
        // Elements that a constructor has put into a list are replaced one by one. If the text has fewer elements, the others stay.
        var list = collection as IList;
        // A set or queue has no index by which to replace elements, so an existing one is emptied
        // first; otherwise old and new elements would mix.
        if (list is null && existing is not null)
            filling.Clear(collection);
        var index = 0;
        foreach (var part in filling.InOrder(json))
            if (reader.TryRead(part, element, null, out var value))
                if (list is not null && index < list.Count)
                    list[index++] = value;
                else
                {
                    // Reached by a list when its old slots are used up: with 3 elements from a
                    // constructor and 5 in the text, 3 are replaced and 2 added. The index has to
                    // grow here too, or the next element would overwrite the one just added.
                    filling.Add(collection, value);
                    index++;
                }
        return collection;
    }

    /// <summary>
    /// Closes the generic filling over the element type, so that its casts to T fit a type found at
    /// run time. Each filling needs a constructor without parameters for this.
    /// </summary>
    private static Filling Make(Type filling, Type element) => (Filling)Activator.CreateInstance(filling.MakeGenericType(element))!;

    internal abstract class Filling
    {
        public abstract void Add(object collection, object? element);

        public abstract void Clear(object collection);

        public virtual IEnumerable<JsonValue> InOrder(JsonValue elements)
        {
            foreach (var element in elements)
                yield return element;
        }
    }

    private sealed class CollectionFilling<T> : Filling
    {
        public override void Add(object collection, object? element) => ((ICollection<T>)collection).Add((T)element!);

        public override void Clear(object collection) => ((ICollection<T>)collection).Clear();
    }

    private sealed class QueueFilling<T> : Filling
    {
        public override void Add(object collection, object? element) => ((Queue<T>)collection).Enqueue((T)element!);

        public override void Clear(object collection) => ((Queue<T>)collection).Clear();
    }

    /// <summary>
    /// After pushes of 1, 2 and 3, the text is [3,2,1]. Reading it backwards pushes 1 first and
    /// leaves 3 on top again.
    /// </summary>
    private sealed class StackFilling<T> : Filling
    {
        public override void Add(object collection, object? element) => ((Stack<T>)collection).Push((T)element!);

        public override void Clear(object collection) => ((Stack<T>)collection).Clear();

        /// <summary>The text lists the top of the stack first, so it has to be pushed last.</summary>
        public override IEnumerable<JsonValue> InOrder(JsonValue elements) => base.InOrder(elements).Reverse();
    }
}
