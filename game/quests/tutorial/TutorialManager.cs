namespace Drelan.Kesh.Global.Tutorial;

/// <summary>Counts the tutorial as passed, so that nothing waits for it.</summary>
public sealed class TutorialManager : Component, ITutorialManager
{
    public bool IsTutorialActive() => false;
}
