namespace Drelan.Kesh.Mission.Box;

/// <summary>Who looks into which box. Each player tells the others, so that all see the lid stand open.</summary>
internal sealed class OpenBoxes(IRoomsClient rooms) : IInRoomTarget
{
    private const string Property = "OpenBox";

    private readonly Dictionary<int, string> boxes = [];
    private string told = "";

    public bool Contains(string box) => boxes.ContainsValue(box);

    /// <summary>Once a frame.</summary>
    /// <param name="box">Id of the one that the local player looks into; none when he does not.</param>
    public void Tell(string? box)
    {
        if ((box ?? "") == told || !rooms.InRoom)
            return;
        told = box ?? "";
        rooms.SetPlayer(rooms.LocalPlayer.ActorNumber, [new(Property, told)]);
    }

    /// <summary>Those who were there first may have one open.</summary>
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
