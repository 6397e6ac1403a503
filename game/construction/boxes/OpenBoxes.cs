namespace Drelan.Kesh.Mission.Box;

/// <summary>Knows which player looks into which box. Each client tells the others, so that all see the lid open.</summary>
internal sealed class OpenBoxes(IRoomsClient rooms) : IInRoomTarget
{
    private const string Property = "OpenBox";

    private readonly Dictionary<int, string> boxes = [];
    private string told = "";

    public bool Contains(string box) => boxes.ContainsValue(box);

    /// <summary>Called once a frame: tells the other players when the local player opens or closes a box.</summary>
    /// <param name="box">Id of the box that the local player looks into, or null.</param>
    public void Tell(string? box)
    {
        if ((box ?? "") == told || !rooms.InRoom)
            return;
        told = box ?? "";
        rooms.SetPlayer(rooms.LocalPlayer.ActorNumber, [new(Property, told)]);
    }

    /// <summary>Reads which boxes other players have open already.</summary>
    public void Start()
    {
        rooms.AddTarget(this);
        foreach (var player in rooms.Players.Values)
            if (player.Properties.TryGetValue(Property, out var box))
                Set(player, box);
        told = boxes.GetValueOrDefault(rooms.LocalPlayer.ActorNumber, "");
    }

    public void Stop()
    {
        Tell(null);
        rooms.RemoveTarget(this);
    }

    public void OnPlayerPropertiesChanged(RoomPlayer player, IReadOnlyDictionary<string, object?> changed)
    {
        if (changed.TryGetValue(Property, out var box))
            Set(player, box);
    }

    public void OnPlayerLeft(RoomPlayer player) => boxes.Remove(player.ActorNumber);

    private void Set(RoomPlayer player, object? box)
    {
        if (box is string { Length: > 0 } id)
            boxes[player.ActorNumber] = id;
        else
            boxes.Remove(player.ActorNumber);
    }
}
