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
/// <param name="patience">Seconds for which he looks for a way round something.</param>
/// <param name="lowest">See <see cref="NPCWalk"/>.</param>
internal sealed class NPCHome(NPCFigure figure, string npcType, float patience, float lowest) : ISubBean
{
    /// <summary>Metres from the boundary post to whoever waits in the village.</summary>
    private const float PlaceAtPost = 3.6f;

    /// <summary>Metres to which players follow somebody with their eyes.</summary>
    private const float Sight = 30;

    [Inject] private readonly IBuildingManager buildingManager = null!;
    [Inject] private readonly INPCSkillManager skillManager = null!;
    [Inject] private readonly IPlayersIdManager playersIdManager = null!;
    [Inject] private readonly ITerrainManager terrainManager = null!;

    private readonly List<Collider> found = [];
    private readonly Transform body = figure.SceneObject.Parent!.Transform;
    private (Vector3 Place, Quaternion Turn)? home;
    private NPCWalk? walk;

    /// <summary>Looks for the place of somebody who would do that next.</summary>
    public void Find(NPCActions next) => home = next switch
    {
        // He stays where he is until he is invited.
        NPCActions.MoveToVillage => null,
        NPCActions.MoveToWorkplace => buildingManager.GetBoundaryPosts() is [var post, ..] ? Beside(post.Transform.Position) : null,
        _ => skillManager.GetSpecialBuildingPosition(npcType).Place is { } place ? (place.Position, place.Rotation) : null,
    };

    /// <returns>True when he is there, or has nowhere to go.</returns>
    public bool GoOn(float seconds)
    {
        if (home is { } there && Vector3.Distance(body.Position, there.Place) > 0.02f && !GoTo(there.Place, there.Turn, seconds))
            return false;
        (walk, figure.IsLeaving) = (null, false);
        return true;
    }

    private bool GoTo(Vector3 place, Quaternion turn, float seconds)
    {
        walk ??= new(body, body.SceneObject.Engine.Physics, body.SceneObject.Engine.Layers, lowest, body.SceneObject.Engine.Random);
        if (!figure.IsLeaving && IsSeen() && walk.AstrayFor < patience && terrainManager.IsMainTile(body.Position))
            return walk.Proceed(place, turn, seconds);
        figure.IsLeaving = true;
        if (figure.IsGone)
            body.SetPose(place, turn);
        return figure.IsGone;
    }

    private bool IsSeen()
    {
        var players = playersIdManager.GetAllPlayerInstances();
        for (var i = 0; i < players.Count; i++)
            if (Vector3.Distance(players[i].Transform.Position, body.Position) < Sight)
                return true;
        return false;
    }

    /// <summary>Everybody has a side of the post of his own, if nothing stands there, and looks away from it.</summary>
    private (Vector3 Place, Quaternion Turn) Beside(Vector3 post)
    {
        var (physics, layers) = (body.SceneObject.Engine.Physics, body.SceneObject.Engine.Layers);
        var first = StableHash.Of(npcType) % 12;
        for (var side = 0; side < 12; side++)
            if (Side(first + side) is var place
                && physics.OverlapBox(place.Place + Vector3.UnitY, new(0.7f, 1.2f, 0.7f), place.Turn, found, layers.Mask("Building", "Scenery")) == 0)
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
