using System.Numerics;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;

namespace Drelan.Kesh.Global.Tutorial.Steps;

/// <summary>Points at one kind of thing to do whenever it is offered. Something else ends it.</summary>
public sealed class FindInteractTutorialStep : WorldStep
{
    public InteractionType InteractionType { get; init; }

    public string HintKey { get; init; } = "";

    protected override Vector3? WayBack => null;

    public override void StartProcess()
    {
        base.StartProcess();
        if (InteractionType != InteractionType.None)
            Poll(0.5f, () => PointAtOption(Offered(InteractionType), HintKey));
    }
}
