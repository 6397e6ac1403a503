using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.CommonGameUI.Announcements;

/// <summary>Base of the short-lived texts and icons on the screen, which come from a pool.</summary>
public abstract class Announcement : Component, IPostInject
{
    private Action? endCallback;
    private bool started;
    private double startTime;

    /// <summary>Resets the announcement. Called each time it is taken from the pool.</summary>
    public virtual void PostInject() => started = false;

    /// <param name="endCallback">Called when the object becomes inactive again.</param>
    public virtual void Launch(Action? endCallback)
    {
        (this.endCallback, started, startTime) = (endCallback, true, Engine.Clock.Time);
        SceneObject.SetActive(true);
    }

    public bool IsLaunched() => started;

    public double GetStartTime() => startTime;

    protected override void OnDisabled() => endCallback?.Invoke();
}
