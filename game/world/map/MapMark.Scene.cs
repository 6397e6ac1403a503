using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Pool;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.NPC;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Mission.Map;

/// <summary>A mark in the running game: where it is at the moment, and what shows it.</summary>
public sealed partial class MapMark
{
    /// <summary>Metres from the player at which somebody is shown who is still searched for.</summary>
    public const float NPCPlayerOffset = 1000;

    /// <summary>Metres by which nobody knows better where he is.</summary>
    public const float NPCRandomOffset = 40;

    /// <summary>Its icon on the screen that shows the map.</summary>
    [NonSerialized] public MapMarkUI? mapMarkUI;

    /// <summary>Of a player: his row in the list.</summary>
    [NonSerialized] public PlayerListElement? listElement;

    /// <summary>Where to search.</summary>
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

    /// <summary>A quest asks to find somebody, not to visit him.</summary>
    public bool IsSearched => IsToBeFound && !npcManager.IsInvited(taskUnit!.GetName());

    private bool IsToBeFound => markType == MarkType.NPC && taskUnit?.GetValue() == 1;

    /// <summary>Whom it shows, if he is here.</summary>
    public NetworkPlayer? Player => Guid.TryParse(playerGuid, out var player) ? playersIdManager.GetPlayerInstance(player) : null;

    public void PostInject()
    {
        // Who else has written it may have had a fault.
        trackedByPlayers ??= [];
        if (!float.IsFinite(worldX + worldZ))
            markType = MarkType.None;
        if (markType != MarkType.NPC || taskUnit is null)
            return;
        if (IsSearched)
        {
            var way = playerManager.GetLocalPlayerPosition() - (playerManager.GetSpawnPositions().FirstOrDefault()?.Transform.Position ?? default);
            way.Y = 0;
            npcDirection = way.LengthSquared() > 0.01f ? Vector3.Normalize(way) : Vector3.UnitZ;
            var away = NPCRandomOffset * MathF.Sqrt(Random.Shared.NextSingle());
            npcOffset = Vector3.Transform(Vector3.UnitZ * away, Maths.Yaw(Random.Shared.NextSingle() * 360));
        }
        else if (npcManager.GetNPCsByType(taskUnit.GetName()) is [var somebody, ..])
            SetPlace(somebody.Transform.Position);
    }

    /// <summary>Where it is now.</summary>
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
        // Who was found waits in the village until there is work for him.
        else if (IsToBeFound && npcManager.GetWalkingNPCPosition(out var invited, taskUnit!.GetName()))
            SetPlace(invited);
        else if (markType == MarkType.Building && taskUnit is not null && worldX == 0 && worldZ == 0
            && buildingManager.GetBuildingByName(buildingName!) is [var building, ..])
            SetPlace(building.state.position);
        return new(worldX, 0, worldZ);
    }

    /// <summary>Whether it shows the way to the local player.</summary>
    public bool IsTrack() => trackedByPlayers.Contains(playersIdManager.GetLocalPlayerId().ToString());

    public void Track(bool value)
    {
        var me = playersIdManager.GetLocalPlayerId().ToString();
        if (value)
            trackedByPlayers.Add(me);
        else
            trackedByPlayers.Remove(me);
    }

    /// <summary>It shows the local player. While he isn't there, any player's may.</summary>
    public bool IsMyPlayer() =>
        IsPlayer(markType) && (playerManager.GetLocalPlayer() is not { } me || Player == me);

    public string GetName() => IsPlayer(markType) ? Player?.GetNickname() ?? "" : markType.ToString();

    public BoxInstance? GetTomb() => tombId is null ? null : boxManager.GetBox(tombId);

    /// <summary>Makes what shows it, unless it is there.</summary>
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

    /// <summary>Goes on with the icon of the record that this one replaces.</summary>
    internal void TakeOver(MapMark older)
    {
        (mapMarkUI, older.mapMarkUI) = (older.mapMarkUI, null);
        if (mapMarkUI.IsAlive())
            mapMarkUI.Init(this);
    }

    private void SetPlace(Vector3 place) => (worldX, worldZ) = (place.X, place.Z);
}
