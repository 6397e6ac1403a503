using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Global.Tutorial.Steps;

/// <summary>
/// Watches over one lesson. Steps are shared records of the content: their fields outlive an activation, so
/// <see cref="StartProcess"/> resets what it needs, and <see cref="StopProcess"/> bears to be called twice.
/// </summary>
public abstract class TutorialStep : ISubBean, IPostInject
{
    public virtual void PostInject() { }

    public virtual void StartProcess() { }

    /// <summary>Called in each frame while the lesson runs.</summary>
    public virtual void ProcessUpdate() { }

    public virtual void StopProcess() { }
}

/// <summary>A step that says where the player may build while it runs.</summary>
public interface ICanBuildTutorialStep
{
    bool CanBuildInPoint();
}
