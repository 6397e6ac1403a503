namespace Drelan.Kesh.Global.GameStart;

/// <summary>Looks for a room in one region after the other, and joins it. The host's scene is then loaded automatically.</summary>
internal sealed class ClientGameStartHandler(string gameId) : BaseGameStartHandler
{
    /// <summary>Seconds during which a closed room is tried again, as a room is closed while its host loads the world.</summary>
    private const double LongestLoading = 60;

    /// <summary>The regions to search. One that doesn't answer is added again, as the network may only be silent for a moment.</summary>
    private readonly List<string> regions = [.. DefaultRegionCodeArray];

    private int currentRegionIndex;
    private bool isLastRegion;
    private bool hasAnswer;
    private double waitsUntil;

    public override void BeginGameStartProcess()
    {
        base.BeginGameStartProcess();
        Rooms.OfflineMode = false;
        currentRegionIndex = 0;
        waitsUntil = GameEngine.Current.Clock.RealTime + LongestLoading;
        if (Rooms.Connected)
            Rooms.Disconnect();
        else
            TryNextRegion();
    }

    public override void OnDisconnected(DisconnectCause cause)
    {
        if (!IsStarted)
            return;
        if (cause == DisconnectCause.ServerUnreachable && currentRegionIndex <= DefaultRegionCodeArray.Count)
            regions.Add(regions[currentRegionIndex - 1]);
        // The server would refuse this player in the other regions, too.
        if (cause == DisconnectCause.RefusedByServer)
            GiveUp();
        else
            TryNextRegion();
    }

    public override void OnConnectedToMaster()
    {
        hasAnswer = true;
        if (IsStarted)
            CheckRoom();
    }

    public override void OnLeftRoom()
    {
        if (IsStarted)
            CheckRoom();
    }

    public override void OnJoinFailed(short code, string message)
    {
        if (!IsStarted)
            return;
        if (code == RoomErrors.RoomClosed && GameEngine.Current.Clock.RealTime < waitsUntil)
            Rooms.Join(gameId);
        else
            Rooms.Disconnect();
    }

    public override void OnJoinedRoom()
    {
        if (!IsStarted)
            return;
        // If the room has another version, GameStartManager has left it already.
        if (Rooms.CurrentRoom is { } room
            && (!room.Properties.TryGetValue(GameVersionPropertyKey, out var version) || Rooms.AppVersion.Equals(version)))
            Succeed();
        else
            StopGameStartProcess();
    }

    private void TryNextRegion()
    {
        if (isLastRegion)
        {
            GiveUp();
            return;
        }
        var region = regions[currentRegionIndex++];
        // If no region has answered, there is no connection, and a second search would only keep the player waiting.
        isLastRegion = currentRegionIndex == regions.Count || (currentRegionIndex == DefaultRegionCodeArray.Count && !hasAnswer);
        Connect(new(region), isLastRegion);
    }

    private void CheckRoom()
    {
        if (Rooms.InRoom)
            LeaveOldRoom();
        else if (!Rooms.Joining)
        {
            CurrentStatus = "Joining room";
            Rooms.Join(gameId);
        }
    }
}
