namespace Drelan.Kesh.Mission.MobManager;

/// <summary>
/// The health of a creature as this client knows it. Hits reach every client by themselves. The owner also sends his number, which corrects
/// clients that have missed a hit.
/// </summary>
internal sealed class MobHealth(float full, GameClock clock)
{
    /// <summary>Seconds after which a hit has either reached all clients or is lost.</summary>
    private const float HitTravelTime = 5;

    private double? differsSince;

    public float Left { get; private set; } = full;

    /// <summary>
    /// Number of hits that this client has counted, which starts anew after 255. Clients with the same number have received the same hits.
    /// </summary>
    public byte Hits { get; private set; }

    /// <summary>Whether this client has counted a hit or received the owner's number. Otherwise, it may have just joined.</summary>
    public bool IsKnown { get; private set; }

    public void Lose(float damage)
    {
        (Left, IsKnown, differsSince) = (Left - damage, true, null);
        Hits++;
    }

    /// <summary>
    /// Takes over the health that the owner has sent. Ignores a different one while a hit may still be on its way, unless this client has
    /// just joined.
    /// </summary>
    /// <param name="hits">The owner's <see cref="Hits"/>.</param>
    public void Learn(float health, byte hits)
    {
        if (!IsKnown || !IsOnItsWay(hits))
            (Left, Hits, IsKnown) = (health, hits, true);
    }

    /// <summary>Whether a hit that one client has counted may still be on its way to the other.</summary>
    private bool IsOnItsWay(byte hits)
    {
        differsSince = hits == Hits ? null : differsSince ?? clock.Time;
        return differsSince is { } since && clock.Time - since < HitTravelTime;
    }
}
