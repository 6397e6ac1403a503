using System.Reflection;

namespace Drelan.Kesh.Global.Network;

/// <summary>The records and events that players can send each other.</summary>
internal static class NetworkTypes
{
    /// <summary>All records marked with <see cref="NetworkTypeAttribute"/>, and some standard types.</summary>
    private static readonly (Type Type, byte Code)[] all =
    [
        .. new (Type Type, byte Code)[]
            {
                (typeof(Guid), 253), (typeof(Dictionary<Guid, Guid>), 252), (typeof(List<string>), 239), (typeof(List<int>), 238),
                (typeof(Dictionary<int, string>), 228),
            }
            .Concat(typeof(NetworkTypes).Assembly.GetTypes().SelectMany(Marked))
            .OrderByDescending(known => known.Code),
    ];

    private static readonly (byte Code, SentBy Senders)[] events =
    [
        (NetworkEventCodes.SpawnLoot, SentBy.Anyone),
        (NetworkEventCodes.RoomPropertiesSync, SentBy.Anyone),
        (NetworkEventCodes.SpawnBoss, SentBy.Anyone),
        (NetworkEventCodes.SpawnNPC, SentBy.Anyone),
        (NetworkEventCodes.UpdateNPCLevel, SentBy.Host),
        (NetworkEventCodes.UseBed, SentBy.Anyone),
        (NetworkEventCodes.FreeBed, SentBy.Anyone),
        (NetworkEventCodes.LinkBuildings, SentBy.Anyone),
        (NetworkEventCodes.StoryStep, SentBy.Anyone),
        (NetworkEventCodes.LeaveRoom, SentBy.Host),
    ];

    public static void Register(IRoomsClient rooms)
    {
        foreach (var (type, code) in all)
            BinarySerializer.Register(rooms.Values, type, code);
        foreach (var (code, senders) in events)
            rooms.DeclareEvent(code, senders);
    }

    /// <summary>
    /// Returns the type to build for a field, given the class name in the stream: the field's own type, or a class of the game that fits. A
    /// field of type object accepts registered types only. Throws for any other class.
    /// </summary>
    public static Type Choose(Type field, string name)
    {
        if (field.IsSealed || field.IsGenericType || NrbfTypes.ClassName(field) == name)
            return field;
        var named = typeof(NetworkTypes).Assembly.GetType(name) ?? field.Assembly.GetType(name);
        var fits = named is { IsAbstract: false } && field.IsAssignableFrom(named) && !typeof(Component).IsAssignableFrom(named)
            && (field != typeof(object) || Array.Exists(all, known => known.Type == named));
        return fits ? named! : throw new InvalidDataException($"A field of type {field.Name} can't hold a {name}.");
    }

    private static IEnumerable<(Type Type, byte Code)> Marked(Type type)
    {
        if (type.GetCustomAttribute<NetworkTypeAttribute>() is not { } mark)
            yield break;
        yield return (type, mark.Code);
        if (mark.ListCode > 0)
            yield return (typeof(List<>).MakeGenericType(type), mark.ListCode);
    }
}
