using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Terrain;

namespace Drelan.Kesh.Mission.NPC;

/// <summary>
/// Where a villager belongs in each stage of his life, and his way there. For the host. Every way comes to an end: who finds none,
/// or is out of everybody's sight, is there all the same.
/// </summary>
internal sealed class NPCHome(NPCController npc) : ISubBean
{
    /// <summary>Seconds for which he hopes for another village where he has lost his. Then he goes back to his camp.</summary>
    private const int Hope = 180;

    /// <summary>Seconds for which a guest sees him off from where the host has no land.</summary>
    private const float SeeingOff = 14;

    /// <summary>Metres from the boundary post to whoever waits in the village.</summary>
    private const float PlaceAtPost = 3.6f;

    /// <summary>Metres to which players follow somebody with their eyes.</summary>
    private const float Sight = 30;

    [Inject] private readonly IBuildingManager buildingManager = null!;
    [Inject] private readonly INPCSkillManager skillManager = null!;
    [Inject] private readonly IPlayersIdManager playersIdManager = null!;
    [Inject] private readonly ITerrainManager terrainManager = null!;

    private readonly List<Collider> found = [];
    private readonly Transform body = npc.Transform;
    private (Vector3 Place, Quaternion Turn)? home;
    private NPCWalk? walk;
    private int hopedFor;
    private float seenOffFor;

    /// <summary>Where guests see him go, while the host can't tell his way.</summary>
    public Vector3? Goal => seenOffFor > 0 ? home?.Place : null;

    /// <summary>Looks for the place of somebody who would do that next. Once a second.</summary>
    public void Find(NPCActions next) => home = next switch
    {
        // In his camp he waits until he is invited.
        NPCActions.MoveToVillage => (hopedFor = npc.IsInCamp ? 0 : hopedFor + 1) > Hope ? FindCamp() : null,
        NPCActions.MoveToWorkplace => buildingManager.GetBoundaryPosts() is not [var post, ..] ? null
            // Without the land around the post there is no better place to be found.
            : home is not null && !terrainManager.IsMainTile(post.Transform.Position) ? home
            : Beside(post.Transform.Position),
        _ => skillManager.GetSpecialBuildingPosition(npc.NPCType).Place is { } place ? (place.Position, place.Rotation) : null,
    };

    /// <returns>True when he is there, or has nowhere to go.</returns>
    public bool GoOn(float seconds)
    {
        if (home is { } there && Vector3.Distance(body.Position, there.Place) > 0.02f && !GoTo(there.Place, there.Turn, seconds))
            return false;
        (walk, seenOffFor, npc.Figure.IsLeaving) = (null, 0, false);
        return true;
    }

    private bool GoTo(Vector3 place, Quaternion turn, float seconds)
    {
        walk ??= new(body, npc.Lowest);
        var figure = npc.Figure;
        if (!figure.IsLeaving && seenOffFor == 0 && terrainManager.IsMainTile(body.Position) && IsSeen() && walk.AstrayFor < npc.GoAwayTime)
            return walk.Proceed(place, turn, seconds);
        var isSeenOff = !figure.IsLeaving && (seenOffFor > 0 || !terrainManager.IsMainTile(body.Position) && IsSeen(byGuests: true))
            && (seenOffFor += seconds) < SeeingOff;
        // By now the guests see him there.
        var isThere = isSeenOff && Vector3.Distance(body.Position, place) < NPCWalk.Pace * (seenOffFor - 1);
        figure.IsLeaving = !isSeenOff;
        if (!isThere && (isSeenOff || !figure.IsGone))
            return false;
        body.SetPose(place, turn);
        return true;
    }

    private bool IsSeen(bool byGuests = false)
    {
        var players = playersIdManager.GetAllPlayerInstances();
        for (var i = 0; i < players.Count; i++)
            if (Vector3.Distance(players[i].Transform.Position, body.Position) < Sight && !(byGuests && players[i].IsMine))
                return true;
        return false;
    }

    private (Vector3 Place, Quaternion Turn) FindCamp()
    {
        var (camp, yaw) = npc.Camp!.Value;
        var place = new Vector3(camp.X, NPCGround.Unknown, camp.Y);
        return (terrainManager.Raised(place), Maths.Yaw(yaw));
    }

    /// <summary>Everybody has a side of the post of his own, if nothing stands there, and looks away from it.</summary>
    private (Vector3 Place, Quaternion Turn) Beside(Vector3 post)
    {
        var (physics, layers) = (body.SceneObject.Engine.Physics, body.SceneObject.Engine.Layers);
        var first = StableHash.Of(npc.NPCType) % 12;
        for (var side = 0; side < 12; side++)
            if (Side(first + side) is var place
                && physics.OverlapBox(place.Place + Vector3.UnitY, new(1.2f, 1.2f, 1.2f), place.Turn, found, layers.Mask("Building", "Scenery")) == 0)
                return place;
        return Side(first);

        (Vector3 Place, Quaternion Turn) Side(int side)
        {
            var turn = Maths.Yaw(side * 30);
            var place = post + Vector3.Transform(Vector3.UnitZ * PlaceAtPost, turn);
            var isFound = physics.Raycast(place + Vector3.UnitY, -Vector3.UnitY, out var ground, 4, layers.Mask("Terrain", "Building", "Scenery"));
            return (isFound ? ground.Point : place, turn);
        }
    }
}
