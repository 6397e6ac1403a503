using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Clock;

namespace Drelan.Kesh.Mission.CommonGameUI.Announcements;

/// <summary>Something short-lived on the screen that runs by itself and goes back to its pool.</summary>
public abstract class Announcement : Component, IPostInject
{
    [Inject] protected readonly ITimeManager TimeManager = null!;

    private Action? endCallback;
    private bool started;
    private float startTime;

    /// <summary>Each time it is taken from the pool.</summary>
    public virtual void PostInject() => started = false;

    /// <param name="endCallback">Called once its object is inactive again.</param>
    public virtual void Launch(Action? endCallback)
    {
        (this.endCallback, started, startTime) = (endCallback, true, TimeManager.GetTime());
        SceneObject.SetActive(true);
    }

    public bool IsLaunched() => started;

    public float GetStartTime() => startTime;

    protected override void OnDisabled() => endCallback?.Invoke();
}
