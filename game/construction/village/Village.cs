using System.Numerics;

namespace Drelan.Kesh.Mission.Building;

/// <summary>What the boundary posts that stand here say of the village, and whether the local player is in it.</summary>
internal sealed class Village
{
    private readonly List<BoundaryPostTrigger> posts = [];
    private BoundaryPostTrigger? current;

    public IReadOnlyList<BoundaryPostTrigger> Posts => posts;

    /// <summary>The post that the limits refer to.</summary>
    public BoundaryPostTrigger? Current => current.IsAlive() ? current : null;

    public bool IsPlayerInside { get; private set; }

    /// <summary>How many chests may stand.</summary>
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

    /// <summary>How much of a resource its buildings may hold; 0 for who is outside.</summary>
    public int LimitOf(string resource)
    {
        if (!IsPlayerInside || Current is not { } post)
            return 0;
        foreach (var (item, most) in post.GetCurrentResourcesLimits())
            if (item.GetName() == resource)
                return most;
        return int.MaxValue;
    }

    /// <param name="houses">Where everything stands that needs a village.</param>
    public bool CanLose(BoundaryPostTrigger post, IEnumerable<Vector3> houses) => posts.Contains(post) && !houses.Any(post.ContainsPoint);

    /// <summary>All that belongs to the village would still be in it.</summary>
    /// <inheritdoc cref="CanLose"/>
    public bool CanMoveTo(Vector3 place, IEnumerable<Vector3> houses) =>
        Current is { } post && houses.All(house => !post.ContainsPoint(house) || post.WouldContain(place, house));
}
