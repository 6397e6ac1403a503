using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Pool;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.NPC;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Mission.Map;

/// <summary>The part of a mark that exists only while the game runs: where it is at the moment, and the icons that show it.</summary>
public sealed partial class MapMark
{
    /// <summary>
    /// Distance from the map's middle, in metres, at which a searched character is marked while nobody knows where he is.
    /// </summary>
    public const float NPCPlayerOffset = 1000;

    /// <summary>How far a searched character may be from his mark, in metres, so that the player still has to look for him.</summary>
    public const float NPCRandomOffset = 40;

    /// <summary>The icon on the large or the small map.</summary>
    [NonSerialized] public MapMarkUI? mapMarkUI;

    /// <summary>The row in the list of players; only for marks of players.</summary>
    [NonSerialized] public PlayerListElement? listElement;

    /// <summary>The direction in which to look for a searched character.</summary>
    [NonSerialized] public Vector3 npcDirection;

    [NonSerialized] private Vector3 npcOffset;

    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly IMapManager mapManager = null!;
    [Inject] private readonly IMapController mapController = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly IPlayersIdManager playersIdManager = null!;
    [Inject] private readonly IPoolManager poolManager = null!;
    [Inject] private readonly INPCManager npcManager = null!;
    [Inject] private readonly IBuildingManager buildingManager = null!;
    [Inject] private readonly IBoxManager boxManager = null!;

    /// <summary>Whether a quest asks to find this character, rather than to visit him.</summary>
    public bool IsSearched => markType == MarkType.NPC && taskUnit?.GetValue() == 1 && !npcManager.IsInvited(taskUnit.GetName());

    /// <summary>The player whom this mark shows; null if he is not here.</summary>
    public NetworkPlayer? Player => Guid.TryParse(playerGuid, out var player) ? playersIdManager.GetPlayerInstance(player) : null;

    public void PostInject()
    {
        // The mark may come from a faulty game of another player.
        trackedByPlayers ??= [];
        if (!float.IsFinite(worldX + worldZ))
            markType = MarkType.None;
        if (!IsSearched)
            return;
        var way = playerManager.GetLocalPlayerPosition() - (playerManager.GetSpawnPositions().FirstOrDefault()?.Transform.Position
            ?? default);
        way.Y = 0;
        npcDirection = way.LengthSquared() > 0.01f ? Vector3.Normalize(way) : Vector3.UnitZ;
        var away = NPCRandomOffset * MathF.Sqrt(Random.Shared.NextSingle());
        npcOffset = Vector3.Transform(Vector3.UnitZ * away, Maths.Yaw(Random.Shared.NextSingle() * 360));
    }

    /// <summary>Updates the mark's position in the world and returns it. The height is always 0.</summary>
    public Vector3 GetWorldPosition()
    {
        if (IsPlayer(markType))
        {
            if (Player is { } player && player.IsAlive())
                SetPlace(player.Transform.Position);
        }
        else if (IsSearched)
            SetPlace(npcManager.GetWalkingNPCPosition(out var somebody, taskUnit!.GetName())
                ? somebody + npcOffset
                : mapManager.GetMapCameraPosition() + npcDirection * NPCPlayerOffset);
        // The player may have done the quests for this character in a friend's world, and not have met him in his own yet.
        else if (markType == MarkType.NPC && taskUnit is not null && npcManager.GetWalkingNPCPosition(out var known, taskUnit.GetName()))
            SetPlace(known);
        else if (markType == MarkType.Building && taskUnit is not null && worldX == 0 && worldZ == 0
            && buildingManager.GetBuildingByName(buildingName!) is [var building, ..])
            SetPlace(building.state.position);
        return new(worldX, 0, worldZ);
    }

    /// <summary>Whether the local player follows this mark.</summary>
    public bool IsTrack() => trackedByPlayers.Contains(playersIdManager.GetLocalPlayerId().ToString());

    public void Track(bool value)
    {
        var me = playersIdManager.GetLocalPlayerId().ToString();
        if (value)
            trackedByPlayers.Add(me);
        else
            trackedByPlayers.Remove(me);
    }

    /// <summary>
    /// Whether this mark shows the local player. While his character is not here, this is true for the mark of any player.
    /// </summary>
    public bool IsMyPlayer() =>
        IsPlayer(markType) && (playerManager.GetLocalPlayer() is not { } me || Player == me);

    public string GetName() => IsPlayer(markType) ? Player?.GetNickname() ?? "" : markType.ToString();

    public BoxInstance? GetTomb() => tombId is null ? null : boxManager.GetBox(tombId);

    /// <summary>Creates the icon and, for a player, the row in the list, unless they exist.</summary>
    public void CreateUI()
    {
        if (mapMarkUI.IsAlive())
            return;
        mapMarkUI = poolManager.GetFromPool(mapManager.GetMarkUIPrefab());
        context.InjectDependenciesTo(mapMarkUI);
        mapMarkUI.Init(this);
        if (!IsPlayer(markType) || mapController.GetPlayerListElementPrefab() is not { } row)
            return;
        listElement = poolManager.GetFromPool(row);
        context.InjectDependenciesTo(listElement);
        listElement.Init(this);
    }

    public void DestroyUI()
    {
        poolManager.ReturnToPool(mapMarkUI);
        poolManager.ReturnToPool(listElement);
        (mapMarkUI, listElement) = (null, null);
    }

    /// <summary>Takes the icon of the record that this one replaces.</summary>
    internal void TakeOver(MapMark older)
    {
        (mapMarkUI, older.mapMarkUI) = (older.mapMarkUI, null);
        if (mapMarkUI.IsAlive())
            mapMarkUI.Init(this);
    }

    private void SetPlace(Vector3 place) => (worldX, worldZ) = (place.X, place.Z);
}
