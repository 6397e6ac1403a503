using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Mission.Map;

/// <summary>The marks on the map: those that all players share, and those that only this player sees.</summary>
/// <param name="view">Returns the map that is shown, large or small. It holds the icons.</param>
internal sealed class MapMarks(Func<IMapMarkController> view) : IRoomPropertiesSynchronizer<MapMark>
{
    private readonly IRoomsClient rooms = GameEngine.Current.Rooms;
    private readonly Dictionary<string, MapMark> own = [];
    private readonly List<MapMark> shown = [];
    private readonly List<NetworkPlayer> playersToAdd = [];
    private readonly List<MapMark> marksToAdd = [];

    /// <summary>Marks of players whose characters are not here yet, by player.</summary>
    private readonly Dictionary<Guid, MapMark> playersMarkToConstruct = [];

    private PlayerColors colors = null!;
    private RoomPropertiesMultySync<MapMark>? shared;

    public IReadOnlyDictionary<string, MapMark> Shared => shared!.GetCache();

    /// <summary>The marks that only this player sees.</summary>
    public IReadOnlyDictionary<string, MapMark> Own => own;

    public IReadOnlyList<MapMark> Shown => shown;

    /// <param name="statics">Marks that the host adds for all players.</param>
    public void Start(SceneContext context, IEnumerable<StaticMark> statics)
    {
        colors = new(ColorTombs);
        colors.Start(context);
        RoomPropertiesMultySync<MapMark>.Start(
            out shared, context, this, RoomPropPrefix.MapMark, MapManager.MapMarkPreferenceKey, MapManager.MapMarkCloudKey);
        foreach (var player in playersToAdd)
            GiveColourAndMark(player);
        playersToAdd.Clear();
        if (rooms.IsMaster)
            shared.AddAll(statics.Select(mark => new MapMark(mark.Position, mark.MarkType)), safe: false);
        shared.AddAll(marksToAdd, safe: false);
        marksToAdd.Clear();
    }

    public void Leave()
    {
        colors.Leave();
        shared!.Stop();
    }

    /// <summary>Returns the shared mark that shows a player, or null.</summary>
    public MapMark? OfPlayer(Guid player)
    {
        var id = player.ToString();
        return Shared.Values.FirstOrDefault(mark => MapMark.IsPlayer(mark.markType) && mark.playerGuid == id);
    }

    public MarkType ColourOf(Guid player) => shared is null ? MarkType.None : colors.Of(player);

    /// <summary>Adds a mark that the player puts on the map. Returns false if there are too many shared marks.</summary>
    /// <param name="most">If there are more shared marks than this, players can't add any.</param>
    public bool Place(MapMark added, int most)
    {
        // On a slow connection, a player clicks again before his mark appears. This changes the mark, and adds no second one below it.
        if (shared!.GetLocalCache().Values.FirstOrDefault(mark =>
            MapMark.IsMark(mark.markType) && (mark.worldX, mark.worldZ) == (added.worldX, added.worldZ)) is { } awaited)
            Update(awaited.As(added.markType));
        else if (Shared.Count <= most)
            Add(added);
        else
            return false;
        return true;
    }

    public void Add(MapMark mark)
    {
        if (shared is null)
            marksToAdd.Add(mark);
        else
            shared.Add(mark, safe: false);
    }

    public void Update(MapMark mark) => shared?.Update(mark, safe: false);

    public void Remove(MapMark mark)
    {
        marksToAdd.RemoveAll(other => other.id == mark.id);
        shared?.Remove(mark.id, safe: false);
    }

    public void AddOwn(MapMark mark)
    {
        if (own.TryGetValue(mark.id, out var older) && older != mark)
            RemoveOwn(older);
        own[mark.id] = mark;
        Show(mark);
    }

    public void RemoveOwn(MapMark mark)
    {
        if (own.Remove(mark.id, out var held))
            Hide(held);
    }

    public void Register(NetworkPlayer player)
    {
        if (playersMarkToConstruct.Remove(player.PlayerId, out var waiting))
            PostConstruct(waiting);
        if (shared is null)
            playersToAdd.Add(player);
        else
            GiveColourAndMark(player);
    }

    public void Unregister(NetworkPlayer player)
    {
        playersToAdd.Remove(player);
        if (shared is null || !rooms.IsMaster || !rooms.InRoom)
            return;
        colors.Take(player.PlayerId);
        var id = player.PlayerId.ToString();
        shared.RemoveAll(
            Shared.Values.Where(mark => mark.markType != MarkType.Tomb && mark.playerGuid == id).Select(mark => mark.id).ToArray(),
            safe: false);
    }

    /// <summary>Moves all icons to the map that is shown now.</summary>
    public void ChangeView()
    {
        foreach (var mark in shown)
            view().SetMark(mark);
    }

    public void PostConstruct(MapMark t)
    {
        if (t.IsVoid())
            return;
        if (MapMark.IsPlayer(t.markType) && t.Player is null && Guid.TryParse(t.playerGuid, out var player))
        {
            playersMarkToConstruct[player] = t;
            return;
        }
        Show(t);
    }

    public void PreDestroy(MapMark t)
    {
        if (Guid.TryParse(t.playerGuid, out var player) && playersMarkToConstruct.GetValueOrDefault(player)?.id == t.id)
            playersMarkToConstruct.Remove(player);
        Hide(t);
    }

    public void UpdateExists(MapMark oldT, MapMark newT)
    {
        if (MapMark.IsPlayer(oldT.markType) || MapMark.IsPlayer(newT.markType))
            throw new InvalidOperationException("update player type");
        newT.TakeOver(oldT);
        if (shown.IndexOf(oldT) is >= 0 and var place)
            shown[place] = newT;
        view().UpdateMark(oldT, newT);
    }

    public bool CheckConcurrentRequest(MapMark[]? ts) => true;

    public void ExecuteConcurrentRequest(MapMark[] ts) => shared!.DefaultExecuteRequest(ts);

    private void Show(MapMark mark)
    {
        mark.CreateUI();
        if (!mark.mapMarkUI.IsAlive())
            return;
        shown.Add(mark);
        view().SetMark(mark);
    }

    private void Hide(MapMark mark)
    {
        shown.Remove(mark);
        view().RemoveMark(mark);
    }

    /// <summary>Gives a player his colour and his mark. Does nothing unless this player is the host.</summary>
    private void GiveColourAndMark(NetworkPlayer player)
    {
        if (!rooms.IsMaster || !player.IsAlive())
            return;
        var color = colors.Give(player.PlayerId);
        if (OfPlayer(player.PlayerId) is null)
            Add(new MapMark(player.Transform.Position, color, player.PlayerId));
    }

    private void ColorTombs()
    {
        foreach (var mark in shown)
            if (mark.markType == MarkType.Tomb)
                mark.mapMarkUI!.Init(mark);
    }
}
