using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Analytics;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Mission.TargetMark;

namespace Drelan.Kesh.Mission.MainQuest;

/// <summary>Shows an arrow to the next place of the story for a while, when the player asks for it.</summary>
/// <param name="seconds">Seconds for which the arrow is shown.</param>
/// <param name="firstKey">Key of the preference that remembers whether the player has asked before.</param>
internal sealed class WayArrow(
    Func<Vector3> target, float seconds, string firstKey, AnalyticsEventType first, AnalyticsEventType asked) : ISubBean
{
    private const int None = -1;

    [Inject] private readonly IWorldTargetMarkManager worldTargetMarkManager = null!;
    [Inject] private readonly IPreferenceManager preferenceManager = null!;
    [Inject] private readonly IAnalyticsManager analyticsManager = null!;

    private int markHash = None;
    private float dirTimer;

    /// <summary>Height of the arrow above the place, in metres.</summary>
    public float Height { get; init; } = 1;

    public void Show()
    {
        if (!worldTargetMarkManager.GetMarks().Any(mark => mark.Hash == markHash))
            Mark();
        dirTimer = seconds;
    }

    /// <param name="delta">Real time since the last call, in seconds.</param>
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
        // Remove the last arrow first. If the player has reached it, the place would stay unmarked otherwise.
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
