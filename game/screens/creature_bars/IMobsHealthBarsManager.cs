using System.Numerics;
using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.CommonGameUI;

/// <summary>Shows the names and health of the wild creatures nearby, and of a boss.</summary>
public interface IMobsHealthBarsManager : IPostResolved
{
    /// <summary>Called once for each creature, when it is set up.</summary>
    void ShowMobHealthBar(IBarBearer mobInstance);

    /// <summary>Called by a bar whose creature is dead or gone.</summary>
    void RemoveMobHealthBar(MobHealthBar healthBar);

    /// <summary>Returns how far a bar has to move so that no panel covers it, in pixels.</summary>
    Vector2 FindFreeOffset(Rect bar);
}
