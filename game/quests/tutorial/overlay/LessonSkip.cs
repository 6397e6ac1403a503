using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.YesNoView;

namespace Drelan.Kesh.Global.Tutorial;

/// <summary>Lets the player skip the tutorial by a key or button, after a question.</summary>
public sealed class LessonSkip : Component, IBean
{
    [Inject] private readonly ITutorialManager tutorialManager = null!;
    [Inject] private readonly IYesNoView question = null!;

    public Key Key { get; set; } = Key.Z;

    public void Ask()
    {
        if (!question.IsActive())
            question.OpenWithStandardConfig("TUTORIAL SKIP QUESTION", tutorialManager.SkipGameTutorial, null);
    }

    protected override void OnUpdate()
    {
        if (Engine.Module<InputDevices>().Keys.WentDown(Key) && !Engine.Module<UserInterface>().IsTyping)
            Ask();
    }
}
