using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Clock;

namespace Drelan.Kesh.Mission.CommonGameUI.Announcements;

/// <summary>Base of the short-lived texts and icons on the screen, which come from a pool.</summary>
public abstract class Announcement : Component, IPostInject
{
    [Inject] protected readonly ITimeManager TimeManager = null!;

    private Action? endCallback;
    private bool started;
    private float startTime;

    /// <summary>Resets the announcement. Called each time it is taken from the pool.</summary>
    public virtual void PostInject() => started = false;

    /// <param name="endCallback">Called when the object becomes inactive again.</param>
    public virtual void Launch(Action? endCallback)
    {
        (this.endCallback, started, startTime) = (endCallback, true, TimeManager.GetTime());
        SceneObject.SetActive(true);
    }

    public bool IsLaunched() => started;

    public float GetStartTime() => startTime;

    protected override void OnDisabled() => endCallback?.Invoke();
}
