using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Terrain;

namespace Drelan.Kesh.Mission.NPC;

/// <summary>
/// Finds the place where a villager belongs in each stage of his life, and takes him there. Only the host uses it. He always arrives:
/// without a way, or out of sight of all players, he fades out and appears there.
/// </summary>
internal sealed class NPCHome(NPCController npc) : ISubBean
{
    /// <summary>Seconds for which a villager waits for another village when he has lost his. Then he goes back to his camp.</summary>
    private const int VillageWaitSeconds = 180;

    /// <summary>Seconds for which guests see a villager walk away where the host hasn't loaded the land.</summary>
    private const float SeeingOff = 14;

    /// <summary>Distance between the boundary post and a villager who waits in the village, in metres.</summary>
    private const float PlaceAtPost = 3.6f;

    /// <summary>Distance up to which players watch a character, in metres.</summary>
    private const float SightDistance = 30;

    [Inject] private readonly IBuildingManager buildingManager = null!;
    [Inject] private readonly INPCManager npcManager = null!;
    [Inject] private readonly INPCSkillManager skillManager = null!;
    [Inject] private readonly IPlayersIdManager playersIdManager = null!;
    [Inject] private readonly ITerrainManager terrainManager = null!;

    private readonly List<Collider> found = [];
    private readonly List<RayHit> hits = [];
    private readonly Transform body = npc.Transform;
    private (Vector3 Place, Quaternion Turn)? home;
    private NPCWalk? walk;
    private int hopedFor;
    private float seenOffFor;

    /// <summary>Where the villager stands, or is going to. Null until it is known.</summary>
    public Vector3? Place => home?.Place;

    /// <summary>Where the villager walks on the machines of guests while the host can't move him, otherwise null.</summary>
    public Vector3? Goal => seenOffFor > 0 ? home?.Place : null;

    /// <summary>Finds the place for a villager with this next action. Called once a second.</summary>
    public void Find(NPCActions next)
    {
        hopedFor = next == NPCActions.MoveToVillage && !npc.IsInCamp ? hopedFor + 1 : 0;
        home = next switch
        {
            NPCActions.MoveToVillage => hopedFor switch
            {
                // In his camp, a villager waits until he is invited.
                0 => null,
                // Without a village, he stops working. The woodman would stand in his chair otherwise.
                1 => FindWorkplace() is { } work && Vector3.Distance(work.Position, body.Position) < 1 ? Beside(work.Position) : null,
                > VillageWaitSeconds => FindCamp(),
                _ => home,
            },
            NPCActions.MoveToWorkplace => buildingManager.GetBoundaryPosts() is not [var post, ..] ? null
                // While the land around the post isn't loaded, no better place can be found.
                : home is not null && !terrainManager.IsMainTile(post.Transform.Position) ? home
                : Beside(post.Transform.Position),
            _ => FindWorkplace() is { } place ? (OnGround(place), place.Rotation) : null,
        };
    }

    /// <returns>True if the villager has arrived, or has nowhere to go.</returns>
    public bool GoOn(float seconds)
    {
        if (home is { } there && Vector3.Distance(body.Position, there.Place) > 0.02f && !GoTo(there.Place, there.Turn, seconds))
            return false;
        // The next session begins here, not where his post or workplace was before it was moved.
        if (walk is not null)
            npc.SaveState();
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
        // By now, the guests have seen the villager arrive.
        var isThere = isSeenOff && Vector3.Distance(body.Position, place) < NPCWalk.WalkSpeed * (seenOffFor - 1);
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
            if (Vector3.Distance(players[i].Transform.Position, body.Position) < SightDistance && !(byGuests && players[i].IsMine))
                return true;
        return false;
    }

    private Transform? FindWorkplace() => skillManager.GetSpecialBuildingPosition(npc.NPCType).Place;

    private (Vector3 Place, Quaternion Turn) FindCamp()
    {
        var (camp, yaw) = npc.Camp!.Value;
        var place = new Vector3(camp.X, NPCGround.UnknownHeight, camp.Y);
        return (terrainManager.Raised(place), Maths.Yaw(yaw));
    }

    /// <summary>
    /// Returns where the villager stands at his work. An oven may face the edge of its floor, so that the cook has to stand on the land in
    /// front of it.
    /// </summary>
    private Vector3 OnGround(Transform place)
    {
        const float toes = 0.25f;
        return place.Position with { Y = Math.Max(Height(place.Position), Height(place.Position + place.Forward * toes)) };

        float Height(Vector3 at)
        {
            var (physics, layers) = (body.SceneObject.Engine.Physics, body.SceneObject.Engine.Layers);
            physics.RaycastAll(at + Vector3.UnitY, -Vector3.UnitY, hits, 10, layers.Mask([.. GameLayers.Ground]));
            // The woodman sits in his chair, not on top of it. An oven may stand on other furniture, and the cook beside it.
            var ground = hits.FindIndex(hit => IsGround(hit.Collider) || hit.Point.Y < at.Y + 0.05f);
            return ground < 0 ? at.Y : hits[ground].Point.Y;
        }
    }

    /// <summary>Whether this is the land or a floor, not furniture.</summary>
    private static bool IsGround(Collider collider) =>
        collider.SceneObject.GetAbove<AnchoredBuilding>() is null or { PartType: PartType.Floor };

    /// <summary>
    /// Returns a place beside the boundary post, facing away from it. Every type of villager has his own side, or the next one that is
    /// free.
    /// </summary>
    private (Vector3 Place, Quaternion Turn) Beside(Vector3 post)
    {
        var first = StableHash.Of(npc.NPCType) % 12;
        for (var side = 0; side < 12; side++)
            if (Side(first + side, out var isFree) is var place && isFree)
                return place;
        return Side(first, out _);

        (Vector3 Place, Quaternion Turn) Side(int side, out bool isFree)
        {
            var (physics, layers) = (body.SceneObject.Engine.Physics, body.SceneObject.Engine.Layers);
            var turn = Maths.Yaw(side * 30);
            var place = post + Vector3.Transform(Vector3.UnitZ * PlaceAtPost, turn);
            var isFound = physics.Raycast(place + Vector3.UnitY, -Vector3.UnitY, out var ground, 4, layers.Mask([.. GameLayers.Ground]));
            place = isFound ? ground.Point : terrainManager.Grounded(place);
            // Nobody waits on furniture or in a lake.
            isFree = (!isFound || IsGround(ground.Collider))
                && place.Y >= npc.Lowest
                && physics.OverlapBox(place + 0.85f * Vector3.UnitY, new(1.2f, 1.5f, 1.2f), turn, found,
                    layers.Mask(GameLayers.Building, GameLayers.Scenery)) == 0
                && !npcManager.IsPlaceTaken(place, npc);
            return (place, turn);
        }
    }
}
