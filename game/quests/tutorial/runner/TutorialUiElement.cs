using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Global.Tutorial;

/// <summary>A group of HUD elements that lessons can hide.</summary>
public sealed class TutorialUiElement : Component, ISubBean, IPostInject
{
    [Inject] private readonly ITutorialManager tutorialManager = null!;

    public TutorialUiType UiType { get; set; }

    public void PostInject() => tutorialManager.RegisterElement(this);

    public void SetActive(bool status)
    {
        if (this.IsAlive())
            SceneObject.SetActive(status);
    }
}
