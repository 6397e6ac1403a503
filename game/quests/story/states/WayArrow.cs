using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Analytics;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Mission.TargetMark;

namespace Drelan.Kesh.Mission.MainQuest;

/// <summary>Shows the player for a while where the story goes on, when he asks for it.</summary>
/// <param name="seconds">How long the arrow stays.</param>
/// <param name="firstKey">Remembers that this player has asked before.</param>
internal sealed class WayArrow(Func<Vector3> target, float seconds, string firstKey, AnalyticsEventType first, AnalyticsEventType asked) : ISubBean
{
    private const int None = -1;

    [Inject] private readonly IWorldTargetMarkManager worldTargetMarkManager = null!;
    [Inject] private readonly IPreferenceManager preferenceManager = null!;
    [Inject] private readonly IAnalyticsManager analyticsManager = null!;

    private int markHash = None;
    private float dirTimer;

    /// <summary>Metres above the place at which it hangs.</summary>
    public float Height { get; init; } = 1;

    public void Show()
    {
        if (!worldTargetMarkManager.GetMarks().Any(mark => mark.Hash == markHash))
            Mark();
        dirTimer = seconds;
    }

    /// <param name="delta">Real seconds.</param>
    public void Update(float delta)
    {
        if (dirTimer > 0 && (dirTimer -= delta) <= 0)
            Hide();
    }

    public void Hide()
    {
        dirTimer = 0;
        if (markHash != None)
            worldTargetMarkManager.RemoveMarkByHash(markHash);
        markHash = None;
    }

    private void Mark()
    {
        // The last arrow may have been reached: its place would stay unmarked.
        Hide();
        markHash = worldTargetMarkManager.AddTarget(target(), WorldTargetMarkGroup.Target, Height);
        if (!preferenceManager.LoadValue(firstKey, false))
        {
            analyticsManager.SendEvent(first);
            preferenceManager.SaveValue(firstKey, true);
        }
        analyticsManager.SendEvent(asked);
    }
}
