using System.Numerics;
using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.Building;

/// <summary>
/// Takes down floating fences of saved worlds, and drops their parts. Older versions left fences in the air when their gallery went, and
/// allowed them beyond its end.
/// </summary>
internal sealed class FloatingFenceCleanup : ISubBean
{
    /// <summary>Height above and below the foot of a fence in which something may support it, in metres.</summary>
    private const float SupportHeight = 0.35f;

    /// <summary>How far to either side of a fence its support may be, in metres, as railings stand on the very edge.</summary>
    private const float SupportWidth = 0.12f;

    /// <summary>Where along a fence to look for support, as shares of its length.</summary>
    private static readonly float[] along = [0.1f, 0.5f, 0.9f];

    [Inject] private readonly IBuildingManager buildingManager = null!;

    private readonly GameEngine engine = GameEngine.Current;
    private readonly List<RayHit> hits = [];
    private readonly List<AnchoredBuilding> doubtful = [];
    private long toldIn;

    /// <summary>Adds a fence to check, now that the ground below it is loaded.</summary>
    public void CheckLater(AnchoredBuilding piece)
    {
        if (!engine.Rooms.IsMaster || !piece.Plan.IsFence || piece.IsGrounded)
            return;
        doubtful.Add(piece);
        toldIn = engine.Clock.Frame;
    }

    /// <summary>Called once a frame. Colliders of new pieces can be found only from the next frame on.</summary>
    public void Fall()
    {
        if (doubtful.Count > 0 && engine.Clock.Frame > toldIn + 1)
            TakeDown();
    }

    private void TakeDown()
    {
        var hanging = new HashSet<AnchoredBuilding>();
        // Repeats, as a fence that stands on a floating one floats too.
        for (var before = -1; hanging.Count > before;)
        {
            before = hanging.Count;
            hanging.UnionWith(
                doubtful.Where(fence => fence.IsAlive() && !fence.Neighbours.Exists(piece => piece.Carries) && !Stands(fence, hanging)));
        }
        doubtful.Clear();
        foreach (var fence in hanging)
            buildingManager.RemoveBuilding(fence.SceneObject, removedByMe: false, saveToRemote: true, moved: false);
    }

    private bool Stands(AnchoredBuilding fence, HashSet<AnchoredBuilding> hanging)
    {
        var (placed, ends) = (fence.Placed, fence.Plan.Places);
        var (first, last) = (ends.MinBy(end => end.Z), ends.MaxBy(end => end.Z));
        foreach (var part in along)
            foreach (var side in new[] { -SupportWidth, 0, SupportWidth })
            {
                var foot = placed.ToWorld(Vector3.Lerp(first, last, part) + new Vector3(side, SupportHeight, 0));
                engine.Physics.RaycastAll(foot, -Vector3.UnitY, hits, 2 * SupportHeight, engine.Layers.Mask([.. GameLayers.Ground]));
                foreach (var hit in hits)
                    if (hit.Collider.SceneObject.GetAbove<AnchoredBuilding>() is var below && below != fence
                        && below is not { IsPreview: true } && (below is null || !hanging.Contains(below)))
                        return true;
            }
        return false;
    }
}
