/*
 * Keeps one Workshop for each specialist in NpcLevelsSettings and works out which level he could
 * reach. Changes to his buildings, build events and comfort events lead to Weigh, which sets
 * PotentialLevel. Level, which he really has, comes from the saved record or from the host's
 * event. ApproveNPCLevelUp joins the two: the host raises UpdateNPCLevel, and OnEvent applies it
 * on each client. The settings must be set before buildings are registered, since unknown types
 * are ignored.
 */
using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.Network;
using Drelan.Kesh.Mission.Building;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.NPC;

[Singleton]
[PostResolveDependency(typeof(IBuildingManager), typeof(INPCManager), typeof(IHouseComfortManager))]
public sealed class NPCSkillManager : Component, INPCSkillManager, IPostResolved, IRoomEventTarget
{
    [Inject] private readonly IBuildingManager buildingManager = null!;
    [Inject] private readonly INPCManager npcManager = null!;
    [Inject] private readonly IHouseComfortManager houseComfortManager = null!;

    private readonly OrderedDictionary<string, Workshop> workshops = [];

    public IReadOnlyList<NPCLevelInfo> NpcLevelsSettings
    {
        get => [.. workshops.Values.Select(workshop => workshop.Needs)];
        // Starts afresh: registered buildings, boxes and levels are dropped with the old
        // workshops. A type that is listed twice makes Add throw.
        set
        {
            workshops.Clear();
            foreach (var level in value)
                workshops.Add(level.NpcType, new(level));
        }
    }

    /// <summary>The layers of walls, as a mask.</summary>
    public int WallsCheckMask { get; set; }

    /// <summary>The particles around a specialist who is praised.</summary>
    public ParticleKind? UpgradeEffect { get; set; }

    public void PostResolved()
    {
        buildingManager.AddListener<OnBuildEvent>(_ => Weigh(workshops.Values), EventContextType.Scene);
        houseComfortManager.AddListener<OnComfortEvent>(_ => Weigh(workshops.Values), EventContextType.Scene);
        npcManager.AddListener<NPCEvent>(_ => SetNPCLevelsFromStates(), EventContextType.Scene);
        Engine.Rooms.AddTarget(this);
        SetNPCLevelsFromStates();
    }

    public int GetNPCSkillValue(string npcType) => Find(npcType)?.Skill ?? 0;

    public int GetWallCheckMask() => WallsCheckMask;

    /// <summary>
    /// Accepts only a preview, and refuses a second box for the same specialist. The local circles
    /// of all specialists' buildings must not overlap: with radii 2 and 3, a distance of 4.9 is
    /// refused and 5 is accepted.
    /// </summary>
    public bool CanPlaceNPCBuilding(NPCSpecialBuilding buildingToPlace)
    {
        if (!IsPreview(buildingToPlace)
            || buildingToPlace.SceneObject.Get<NPCBox>() is not null && IsNPCBoxAvailable(buildingToPlace.NpcType))
            return false;
        foreach (var workshop in workshops.Values)
            foreach (var building in workshop.Buildings)
                if (Vector3.Distance(building.Transform.Position, buildingToPlace.Transform.Position)
                    < building.LocalRadius + buildingToPlace.LocalRadius)
                    return false;
        return true;
    }

    public (Transform? Place, string? Guid) GetSpecialBuildingPosition(string npcType) =>
        Find(npcType)?.Main is { } main ? (main.NPCPlace, main.SceneObject.GetAbove<AnchoredBuilding>()?.Guid) : default;

    public bool AddItemToNPCBox(string npcType, string itemType, int itemAmount) =>
        Find(npcType)?.Box?.Box.AddItem(itemType, itemAmount) == true;

    public void RegisterBuilding(NPCSpecialBuilding building)
    {
        if (IsPreview(building) || Find(building.NpcType) is not { } workshop)
            return;
        workshop.Add(building);
        Weigh([workshop]);
        // The first box is kept, and registering another doesn't replace it. Both callbacks are
        // read at each gift, so a level gained later counts at once, and the box rests while there
        // is no workplace.
        if (building.SceneObject.Get<NPCBox>() is { } box)
            workshop.Box ??= new(box, () => workshop.Level, () => workshop.Main is not null && IsSpecialistActive(building.NpcType));
    }

    public void UnregisterBuilding(NPCSpecialBuilding building)
    {
        if (Find(building.NpcType) is not { } workshop)
            return;
        // Also drops the box if it belongs to this building. If the workplace itself goes, Weigh
        // looks for another one, and without any the potential level stays as it was.
        workshop.Remove(building);
        Weigh([workshop]);
    }

    public bool IsMainNPCBuildingPlaced(string npcType) => Find(npcType)?.Main is not null;

    public bool IsSpecialistActive(string npcType) =>
        npcManager.GetNPCsCountByName(npcType) > 0 && npcManager.IsAnySpecialistAtWork(npcType);

    public void ActivateMainNPCBuilding(string npcType) => Find(npcType)?.Main?.Activate();

    public bool CanBeUpgraded(string npcType) => Find(npcType) is { } workshop && workshop.Level < workshop.PotentialLevel;

    public void ApproveNPCLevelUp(string npcType)
    {
        // A client whose own weighing sees no upgrade skips the cheering, but still gets the level
        // through OnEvent.
        if (!CanBeUpgraded(npcType) || npcManager.GetNPCsByType(npcType) is not [var npc, ..])
            return;
        npc.Figure.Cheer();
        if (UpgradeEffect is { } effect)
            Celebrate(npc, effect);
        // The host's level is sent along, so that all clients take the same one whatever they have
        // weighed themselves. OnEvent expects exactly this order and these types.
        if (Engine.Rooms.IsMaster)
            Engine.Rooms.Raise(NetworkEventCodes.UpdateNPCLevel, new object[] { npc.Guid, npcType, GetNPCLevel(npcType) }, Receivers.All);
    }

    public int GetNPCLevel(string npcType) => Find(npcType)?.PotentialLevel ?? 1;

    public int GetActualNPCLevel(string npcType) => Find(npcType)?.Level ?? 1;

    /// <summary>
    /// At level 2 with skill for 3 and comfort for 2, this is true, as 3 &gt; 2. With skill for 2
    /// as well it is false, because then comfort isn't the only thing missing.
    /// </summary>
    public bool IsMoreComfortNeeded(string npcType) =>
        Find(npcType) is { } workshop && workshop.SkillLevel > Math.Max(workshop.Level, workshop.ComfortLevel(ComfortAt(workshop)));

    public bool IsMoreSkillNeeded(string npcType) =>
        Find(npcType) is { } workshop && workshop.ComfortLevel(ComfortAt(workshop)) > Math.Max(workshop.Level, workshop.SkillLevel);

    /// <summary>
    /// Total points for the next level, not the points still missing. With 10 per level, a
    /// specialist of level 2 needs 30, which matches the division in Workshop: 30 / 10 = 3.
    /// </summary>
    public int GetNPCSkillNeededToUpgrade(string npcType) =>
        Find(npcType) is { } workshop ? workshop.Needs.NeededSkillPerLevel * (workshop.Level + 1) : 0;

    public int GetNPCComfortNeededToUpgrade(string npcType) =>
        Find(npcType) is { } workshop ? workshop.Needs.NeededComfortPerLevel * (workshop.Level + 1) : 0;

    public int GetNPCCurrentComfortLevel(string npcType) => Find(npcType) is { } workshop ? ComfortAt(workshop) : 0;

    public string? GetNeededNPCBuilding(string npcType) => Find(npcType)?.NextNeeded;

    /// <summary>
    /// Weighing never lowers Level. If a workshop is torn down, PotentialLevel may fall from 3 to 2
    /// while Level stays 3, and this becomes true.
    /// </summary>
    public bool IsNPCLevelLost(string npcType) => Find(npcType) is { } workshop && workshop.PotentialLevel < workshop.Level;

    public void SetNPCLevelsFromStates()
    {
        foreach (var npcType in workshops.Keys)
            if (npcManager.GetNPCsByType(npcType) is [var npc, ..])
                RegisterNPC(npc);
    }

    /// <summary>Takes over the saved level. A character whose record hasn't arrived yet has the first level until then.</summary>
    public void RegisterNPC(NPCController npc)
    {
        // Levels start at 1, so a record with level 0 counts as the first level.
        if (Find(npc.NPCType) is { } workshop)
            workshop.Level = Math.Max(1, npcManager.GetNPCSaveableState(npc.Guid).level);
    }

    public bool NPCBuildingCanBeBuilt(string buildingName) =>
        workshops.Values.All(workshop => workshop.Main is not { } main || Workshop.NameOf(main) != buildingName);

    public string GetNPCAlias(string npcType) => npcType switch
    {
        SpecialistNPCType.Cook => "COOK",
        SpecialistNPCType.Woodman => "FORESTER",
        SpecialistNPCType.Hunter => "HUNTER",
        _ => "",
    };

    public NPCSpecialBuilding? GetNPCMainBuilding(string npcType) => Find(npcType)?.Main;

    public bool IsNPCBoxAvailable(string npcType) => Find(npcType)?.Box is not null;

    /// <summary>Handles the host's message that a specialist has a new level.</summary>
    public void OnEvent(RoomEvent raised)
    {
        // Content of another shape or an unknown specialist is ignored without a message.
        if (raised.Code != NetworkEventCodes.UpdateNPCLevel || raised.Content is not object?[] content
            || content is not [int guid, string npcType, int level] || Find(npcType) is not { } workshop)
            return;
        // PotentialLevel is set too, so CanBeUpgraded is false on each client until the next
        // weighing finds something higher.
        workshop.Level = workshop.PotentialLevel = Math.Max(1, level);
        // Each client updates its own state, but only the host passes true for the remote save.
        npcManager.SetNPCUpgradeState(guid, workshop.Level, saveToRemote: Engine.Rooms.IsMaster);
    }

    protected override void OnUpdate()
    {
        // Only the host runs the timers of the boxes, otherwise each client would add its own
        // random gifts.
        if (!Engine.Rooms.IsMaster)
            return;
        for (var i = 0; i < workshops.Count; i++)
            workshops.GetAt(i).Value.Box?.ProccessUpdate(Engine.Clock.UnscaledDelta);
    }

    protected override void OnDestroyed() => Engine.Rooms.RemoveTarget(this);

    private static bool IsPreview(NPCSpecialBuilding building) => building.SceneObject.GetAbove<AnchoredBuilding>() is { IsPreview: true };

    private Workshop? Find(string npcType) => workshops.GetValueOrDefault(npcType);

    /// <summary>
    /// Comfort is measured at the workplace. Without one it is 0, which still gives comfort level
    /// 1.
    /// </summary>
    private int ComfortAt(Workshop workshop) =>
        workshop.Main is { } main ? houseComfortManager.GetComfortLevelInPoint(main.Transform.Position) : 0;

    /// <summary>Calculates the levels that the specialists could reach. Those without a workplace keep theirs.</summary>
    private void Weigh(IEnumerable<Workshop> changed)
    {
        foreach (var workshop in changed)
        {
            // Has to come first, because it chooses the workplace and counts the skill that the
            // next lines use.
            workshop.Recount();
            // The weaker of the two decides. With 10 skill and 5 comfort per level, 34 skill gives
            // 3 and 12 comfort gives 2, so the specialist could reach level 2.
            if (workshop.Main is not null)
                workshop.PotentialLevel = Math.Min(workshop.SkillLevel, workshop.ComfortLevel(ComfortAt(workshop)));
        }
    }

    private void Celebrate(NPCController npc, ParticleKind effect)
    {
        var sparks = new SceneObject("Praise");
        // The sparks are an object of their own, one unit above the specialist's position, and
        // don't follow him if he walks away.
        sparks.Transform.Position = npc.Transform.Position + Vector3.UnitY;
        sparks.Add<ParticleEmitter>(emitter => emitter.Kind = effect);
        Engine.Scenes.Active.Add(sparks);
        sparks.Destroy(4);
    }
}
