using System.Numerics;
using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.CommonGameUI;

/// <summary>Names and health over the wild creatures nearby, and over a boss.</summary>
public interface IMobsHealthBarsManager : IPostResolved
{
    /// <summary>Once for each creature, when it is set up.</summary>
    void ShowMobHealthBar(IBarBearer mobInstance);

    /// <summary>Called by the bar itself.</summary>
    void RemoveMobHealthBar(MobHealthBar healthBar);

    /// <summary>How far a bar there has to make way for what lies over the world: pixels.</summary>
    Vector2 WayOut(Rect bar);
}
