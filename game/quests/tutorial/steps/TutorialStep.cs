using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Global.Tutorial.Steps;

/// <summary>
/// Controls a lesson. Steps are shared parts of the content and keep their fields between runs: <see cref="StartProcess"/> must reset what
/// it needs, and <see cref="StopProcess"/> may be called twice.
/// </summary>
public abstract class TutorialStep : ISubBean, IPostInject
{
    public virtual void PostInject() { }

    public virtual void StartProcess() { }

    /// <summary>Called every frame while the lesson runs.</summary>
    public virtual void ProcessUpdate() { }

    public virtual void StopProcess() { }
}

/// <summary>A step that decides where the player may build.</summary>
public interface ICanBuildTutorialStep
{
    bool CanBuildInPoint();
}
