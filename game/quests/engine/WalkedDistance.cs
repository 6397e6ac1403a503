using System.Numerics;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Mission.Quest;

/// <summary>Measures how far the local player walks, in steps of at least a metre.</summary>
internal sealed class WalkedDistance(IPlayerManager playerManager)
{
    private const float Step = 1;
    private const float NoPlace = 1e-10f;

    /// <summary>Horizontal position at the last step; zero until there is a player.</summary>
    private Vector2 lastPlayerPos;

    /// <summary>Returns the metres since the last step, rounded; 0 while they are less than one.</summary>
    public int Measure()
    {
        var position = playerManager.GetLocalPlayerPosition();
        var place = new Vector2(position.X, position.Z);
        if (lastPlayerPos.LengthSquared() < NoPlace)
        {
            lastPlayerPos = place;
            return 0;
        }
        var distance = Vector2.Distance(place, lastPlayerPos);
        if (distance < Step)
            return 0;
        lastPlayerPos = place;
        return (int)MathF.Round(distance);
    }
}
