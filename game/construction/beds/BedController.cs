using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.Network;
using Drelan.Kesh.Global.Tutorial;
using Drelan.Kesh.Mission.Buildings;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.Kesh.Mission.NPC;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.Building;

/// <summary>
/// Lets the player sleep in a bed, or leave his body in it while he walks the spirit world. Tells all players who lies in it. If two
/// players take it at once, the later one gets it.
/// </summary>
public sealed class BedController : Component, IBed, ISubBean, IPostInject, IRoomEventTarget, IInRoomTarget
{
    [Inject] private readonly IHouseComfortManager houseComfortManager = null!;
    [Inject] private readonly IBuildingManager buildingManager = null!;
    [Inject] private readonly ISleepManager sleepManager = null!;
    [Inject] private readonly ITutorialManager tutorialManager = null!;
    [Inject] private readonly INPCSkillManager skillManager = null!;
    [Inject] private readonly IPlayersIdManager playersIdManager = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;

    private InteractObject? interactObject;
    private AnchoredBuilding? anchoredBuilding;
    private (int Comfort, bool IsFree, bool IsReady) offered = (-1, false, false);
    private bool hasStarted;
    private bool isStale;

    /// <summary>The frame in which a building has last changed. Destroyed pieces keep their colliders until its end.</summary>
    private long changedIn;

    /// <summary>Number in the room of the player who lies in the bed; 0 while it is free.</summary>
    private int occupant;

    /// <summary>Whether the bed can be used only inside a house, with walls and a roof around it.</summary>
    public bool NeedHouse { get; set; } = true;

    /// <summary>Number of directions in which walls are searched.</summary>
    public int WallsCheckPrecision { get; set; } = 8;

    /// <summary>How far away walls and the roof may be, in metres.</summary>
    public float WallsCheckDistance { get; set; } = 50;

    public bool IsT2 { get; set; }

    /// <summary>Where the sleeper lies; null for the place of the bed itself.</summary>
    public SceneObject? Pivot { get; set; }

    /// <summary>Shows the body of the owner while he walks the spirit world.</summary>
    public SleepingDouble? Double { get; set; }

    /// <summary>Plays when a player lies down.</summary>
    public AudioSource? Voice { get; set; }

    /// <summary>Shows the other players who sleeps in the bed.</summary>
    public WorldText? NicknameLabel { get; set; }

    public bool IsUsed => occupant != 0;

    public int CurrComfortLevel { get; private set; }

    public string Guid => anchoredBuilding?.Guid ?? "";

    public (Vector3 Position, Quaternion Rotation) SleepPivot =>
        (Pivot ?? SceneObject).Transform is var place ? (place.Position, place.Rotation) : default;

    private string BuildingName => anchoredBuilding?.BuildingName ?? "";

    /// <summary>Whether the local player can use the bed. Dead players can't, and spirits come back to life elsewhere.</summary>
    private bool CanInteract => playerManager.GetLocalPlayer() is { IsLiving: true };

    private bool IsMine => occupant == Engine.Rooms.LocalPlayer.ActorNumber;

    public void PostInject() => interactObject = SceneContext.Instance.InjectDependenciesTo(new InteractObject([], () => CanInteract));

    public void UseBed() => Take(goToNav: false);

    public void GoToNav() => Take(goToNav: true);

    public void FreeBed()
    {
        SetOccupant(0, goToNav: false);
        Tell(NetworkEventCodes.FreeBed, Guid, playersIdManager.GetLocalPlayerId());
    }

    /// <summary>Works out the comfort level again, and whether the bed can be used.</summary>
    public void RefreshComfortLevel()
    {
        isStale = false;
        var own = databaseManager.FindInfo<IBuildingInfo>(BuildingName)?.GetComfortBonus() ?? 0;
        CurrComfortLevel = Math.Max(own, houseComfortManager.GetComfortLevelInPoint(Transform.Position));
        var isReady = !NeedHouse
            || HouseCheck.IsInside(SceneObject, WallsCheckPrecision, WallsCheckDistance, skillManager.GetWallCheckMask());
        Offer(!IsUsed, isReady);
    }

    public void OnEvent(RoomEvent raised)
    {
        if (raised.Code is not (NetworkEventCodes.UseBed or NetworkEventCodes.FreeBed)
            || raised.Content is not object?[] { Length: >= 2 } content || !Guid.Equals(content[0]))
            return;
        if (raised.Code == NetworkEventCodes.FreeBed)
        {
            // Only the player who lies in the bed can free it.
            if (raised.Sender == occupant)
                SetOccupant(0, goToNav: false);
            return;
        }
        if (IsMine && raised.Sender != occupant)
            sleepManager.EndSleeping(freeBed: false);
        // A player who joins late also receives events of players who have left: they occupy no bed.
        SetOccupant(Engine.Rooms.Players.ContainsKey(raised.Sender) ? raised.Sender : 0, content is [_, _, true]);
    }

    public void OnPlayerLeft(RoomPlayer player)
    {
        if (player.ActorNumber == occupant)
            SetOccupant(0, goToNav: false);
    }

    protected override void OnCreated() => anchoredBuilding = SceneObject.GetAbove<AnchoredBuilding>();

    protected override void OnEnabled()
    {
        if (interactObject is null)
            SceneContext.Instance.InjectDependenciesTo(this);
        Engine.Rooms.AddTarget(this);
        tutorialManager.RegisterBed(this);
        SetOccupant(0, goToNav: false);
        Listen();
    }

    /// <summary>Pieces of a saved world are created before the services have started, so that listening begins here.</summary>
    protected override void OnStart()
    {
        hasStarted = true;
        Listen();
    }

    protected override void OnDisabled()
    {
        if (sleepManager?.IsUsing(this) == true)
            sleepManager.EndSleeping(freeBed: false);
        interactObject?.ClearOptions();
        Engine.Rooms.RemoveTarget(this);
        tutorialManager?.UnregisterBed(this);
        buildingManager?.RemoveListener<OnBuildEvent>(OnBuilding, EventContextType.Scene);
        houseComfortManager?.RemoveListener<OnComfortEvent>(OnComfort, EventContextType.Scene);
    }

    protected override void OnTriggerEntered(Collider other)
    {
        isStale = true;
        OnTriggerStayed(other);
    }

    protected override void OnTriggerStayed(Collider other)
    {
        // Only the bed beside the player looks for its walls: a village may have hundreds, and all change with each piece.
        if (isStale && Engine.Clock.Frame > changedIn && other.Transform == playerManager.GetLocalPlayerTransform())
            RefreshComfortLevel();
        interactObject?.OnTriggerStay(other, Transform.Position);
    }

    protected override void OnTriggerLeft(Collider other) => interactObject?.OnTriggerExit(other);

    private void Listen()
    {
        if (!hasStarted)
            return;
        buildingManager.AddListener<OnBuildEvent>(OnBuilding, EventContextType.Scene);
        houseComfortManager.AddListener<OnComfortEvent>(OnComfort, EventContextType.Scene);
        isStale = true;
    }

    /// <summary>A collapsing house raises an event for every piece: the comfort is worked out once, in a later frame.</summary>
    private void OnBuilding(OnBuildEventParameters told) => (isStale, changedIn) = (true, Engine.Clock.Frame);

    private void OnComfort(OnComfortEventParameters told) => isStale = true;

    private void Take(bool goToNav)
    {
        sleepManager.StartSleeping(this, goToNav);
        interactObject!.ClearOptions();
        Tell(NetworkEventCodes.UseBed, Guid, playersIdManager.GetLocalPlayerId(), goToNav);
    }

    /// <summary>Raises an event for all players, including those who join later.</summary>
    private void Tell(byte code, params object[] content) => Engine.Rooms.Raise(code, content, Receivers.All, EventCache.ForRoom);

    private void SetOccupant(int actor, bool goToNav)
    {
        if (actor != 0 && actor != occupant)
            Voice?.Play();
        occupant = actor;
        isStale = true;
        if (NicknameLabel is not null)
            (NicknameLabel.Enabled, NicknameLabel.Text) =
                (IsUsed && !IsMine, Engine.Rooms.Players.GetValueOrDefault(actor)?.Nickname ?? "");
        Double?.Show(IsUsed && goToNav ? actor : 0);
    }

    /// <param name="isReady">Whether the bed has the house that it needs.</param>
    private void Offer(bool isFree, bool isReady)
    {
        if (offered == (CurrComfortLevel, isFree, isReady))
            return;
        offered = (CurrComfortLevel, isFree, isReady);
        interactObject!.ClearOptions();
        interactObject.SetOptions(
        [
            Option(InteractOptionName.BedSleep, InteractionType.Sleep, UseBed, isReady ? "" : "BED_NEEDS_HOUSE"),
            Option(InteractOptionName.BedGoToNav, InteractionType.GoToNav, GoToNav),
        ]);

        InteractOptionData Option(string name, InteractionType type, Action action, string lack = "") => new()
        {
            OptionName = name, InteractionType = type, Callback = _ => action(), IsAvailable = isFree && isReady,
            Told = () => $"{TellComfort()}\n{localizationManager.Translate(lack)}".TrimEnd(),
            CustomIcon = buildingManager.GetBuildingIcon(BuildingName),
        };

        string TellComfort() => localizationManager.Translate(new LocalizationManager.String("BED_COMFORT", CurrComfortLevel));
    }
}
