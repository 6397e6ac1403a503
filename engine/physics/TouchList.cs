using System.Runtime.InteropServices;
using Jitter2.Dynamics;

namespace Drelan.Engine;

/// <summary>Two colliders that touch. The one that was enabled earlier comes first.</summary>
/// <param name="Contact">The contact in the simulation, or null if one of the two is a trigger.</param>
internal readonly record struct ColliderPair(
    Collider First, Collider Second, uint FirstNumber, uint SecondNumber, Body? FirstBody, Body? SecondBody, Arbiter? Contact)
{
    public ulong Key => (ulong)FirstNumber << 32 | SecondNumber;

    /// <summary>Whether neither collider has been disabled since, even for a moment.</summary>
    public bool Lasts => First.IsActive && Second.IsActive && First.Number == FirstNumber && Second.Number == SecondNumber;
}

/// <summary>
/// Compares which colliders touch after each physics step with the step before. Results come in the order in which the colliders
/// were enabled, so that the same game always gives the same order.
/// </summary>
internal sealed class TouchList
{
    private static readonly Comparison<ColliderPair> byKey = static (a, b) => a.Key.CompareTo(b.Key);

    private readonly List<ColliderPair> found = [];
    private List<ColliderPair> now = [];
    private List<ColliderPair> before = [];

    public List<ColliderPair> Entered { get; } = [];

    public List<ColliderPair> Stayed { get; } = [];

    public List<ColliderPair> Left { get; } = [];

    public void Add(Collider one, Collider other, Arbiter? contact = null)
    {
        if (one.Number > other.Number)
            (one, other) = (other, one);
        found.Add(new(one, other, one.Number, other.Number, one.AttachedBody, other.AttachedBody, contact));
    }

    /// <summary>Compares the pairs added since the last call with those of the call before.</summary>
    /// <param name="isQuiet">Whether nothing was searched from a collider, as it rests or has not changed. Two such colliders that
    /// touched before still do.</param>
    public void Compare(Func<Collider, bool> isQuiet)
    {
        (now, before) = (before, now);
        now.Clear();
        Entered.Clear();
        Stayed.Clear();
        Left.Clear();
        CollectionsMarshal.AsSpan(found).Sort(byKey);
        var next = 0;
        foreach (var old in before)
        {
            while (next < found.Count && found[next].Key < old.Key)
                Enter(found[next++]);
            if (next < found.Count && found[next].Key == old.Key)
                Keep(found[next++], Stayed);
            else if (old.Lasts && isQuiet(old.First) && isQuiet(old.Second))
                Keep(old, Stayed);
            else
                Left.Add(old);
        }
        while (next < found.Count)
            Enter(found[next++]);
        found.Clear();
    }

    private void Enter(in ColliderPair pair)
    {
        // Each collider of a pair may have found the other: the pair counts once.
        if (now.Count == 0 || now[^1].Key != pair.Key)
            Keep(pair, Entered);
    }

    private void Keep(in ColliderPair pair, List<ColliderPair> reports)
    {
        now.Add(pair);
        reports.Add(pair);
    }
}
