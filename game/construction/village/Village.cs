using System.Numerics;

namespace Drelan.Kesh.Mission.Building;

/// <summary>The village as its boundary posts define it, and whether the local player is in it.</summary>
internal sealed class Village
{
    private readonly List<BoundaryPostTrigger> posts = [];
    private BoundaryPostTrigger? current;

    public IReadOnlyList<BoundaryPostTrigger> Posts => posts;

    /// <summary>The boundary post whose limits apply; null without a village.</summary>
    public BoundaryPostTrigger? Current => current.IsAlive() ? current : null;

    public bool IsPlayerInside { get; private set; }

    /// <summary>How many chests the village may have.</summary>
    public int Chests => posts.Count > 0 ? posts[0].GetChestsCountLimit() : 0;

    public void Enter(BoundaryPostTrigger? post, bool isInside) => (current, IsPlayerInside) = (post, isInside);

    public void Add(BoundaryPostTrigger post)
    {
        posts.Set(post);
        current ??= post;
    }

    public void Remove(BoundaryPostTrigger post)
    {
        posts.Remove(post);
        if (current == post)
            (current, IsPlayerInside) = (posts.FirstOrDefault(), false);
    }

    /// <summary>
    /// How much of a resource the buildings may contain; 0 while the player is outside, <see cref="int.MaxValue"/> without a limit.
    /// </summary>
    public int LimitOf(string resource)
    {
        if (!IsPlayerInside || Current is not { } post)
            return 0;
        foreach (var (item, most) in post.GetCurrentResourcesLimits())
            if (item.GetName() == resource)
                return most;
        return int.MaxValue;
    }

    /// <param name="houses">Places of all buildings that need a village.</param>
    public bool CanLose(BoundaryPostTrigger post, IEnumerable<Vector3> houses) => posts.Contains(post) && !houses.Any(post.ContainsPoint);

    /// <summary>Whether the village would keep all of its buildings if its post moved here.</summary>
    /// <inheritdoc cref="CanLose"/>
    public bool CanMoveTo(Vector3 place, IEnumerable<Vector3> houses) =>
        Current is { } post && houses.All(house => !post.ContainsPoint(house) || post.WouldContain(place, house));
}
