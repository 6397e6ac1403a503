using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Mission.Map;

/// <summary>Knows which of the four colours each player of the room has. The host assigns them.</summary>
/// <param name="changed">Called whenever a player gets or loses a colour.</param>
internal sealed class PlayerColors(Action changed) : IRoomPropertiesSynchronizer<MapPlayerColor>
{
    private RoomPropertiesMultySync<MapPlayerColor> players = null!;

    public void Start(SceneContext context) => RoomPropertiesMultySync<MapPlayerColor>.Start(
        out players, context, this, RoomPropPrefix.PlayerColor, MapManager.MapPlayerColorKey, null);

    public void Leave() => players.Stop();

    public MarkType Of(Guid player) => players.GetCache().GetValueOrDefault(player.ToString())?.markType ?? MarkType.None;

    /// <summary>Gives a player the first free colour. If he has one already, he keeps it.</summary>
    public MarkType Give(Guid player)
    {
        if (Of(player) is not MarkType.None and var own)
            return own;
        var free = MapMark.PlayersTypes.FirstOrDefault(
            type => players.GetCache().Values.All(other => other.markType != type), MarkType.Player4);
        players.Add(new() { id = player.ToString(), markType = free }, safe: false);
        return free;
    }

    public void Take(Guid player) => players.Remove(player.ToString(), safe: false);

    public void PostConstruct(MapPlayerColor t) => changed();

    public void PreDestroy(MapPlayerColor t) => changed();

    public void UpdateExists(MapPlayerColor oldT, MapPlayerColor newT) => changed();

    public bool CheckConcurrentRequest(MapPlayerColor[]? ts) => true;

    public void ExecuteConcurrentRequest(MapPlayerColor[] ts) => players.DefaultExecuteRequest(ts);
}
