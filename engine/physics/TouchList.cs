using System.Runtime.InteropServices;
using Jitter2.Dynamics;

namespace Drelan.Engine;

/// <summary>Two colliders that touch, the one that became active first in front.</summary>
/// <param name="Contact">Where they touch, if they are solid.</param>
internal readonly record struct ColliderPair(Collider First, Collider Second, uint FirstNumber, uint SecondNumber, Body? FirstBody, Body? SecondBody, Arbiter? Contact)
{
    public ulong Key => (ulong)FirstNumber << 32 | SecondNumber;

    /// <summary>Neither has been off, even for a moment.</summary>
    public bool Lasts => First.IsActive && Second.IsActive && First.Number == FirstNumber && Second.Number == SecondNumber;
}

/// <summary>Compares who touches after each step with the step before. The order depends on nothing but the game's own.</summary>
internal sealed class TouchList
{
    private static readonly Comparison<ColliderPair> byKey = static (a, b) => a.Key.CompareTo(b.Key);

    private List<ColliderPair> now = [];
    private List<ColliderPair> before = [];

    public List<ColliderPair> Entered { get; } = [];

    public List<ColliderPair> Stayed { get; } = [];

    public List<ColliderPair> Left { get; } = [];

    public void Begin()
    {
        (now, before) = (before, now);
        now.Clear();
        Entered.Clear();
        Stayed.Clear();
        Left.Clear();
    }

    public void Add(Collider one, Collider other, Arbiter? contact = null)
    {
        if (one.Number > other.Number)
            (one, other) = (other, one);
        now.Add(new(one, other, one.Number, other.Number, one.Home, other.Home, contact));
    }

    public void Compare()
    {
        CollectionsMarshal.AsSpan(now).Sort(byKey);
        var (old, kept) = (0, 0);
        for (var i = 0; i < now.Count; i++)
        {
            var touch = now[i];
            if (kept > 0 && now[kept - 1].Key == touch.Key)
                continue;
            now[kept++] = touch;
            while (old < before.Count && before[old].Key < touch.Key)
                Left.Add(before[old++]);
            var isOld = old < before.Count && before[old].Key == touch.Key;
            if (isOld)
                old++;
            (isOld ? Stayed : Entered).Add(touch);
        }
        now.RemoveRange(kept, now.Count - kept);
        while (old < before.Count)
            Left.Add(before[old++]);
    }
}
