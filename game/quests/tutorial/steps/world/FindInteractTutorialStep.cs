using System.Numerics;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;

namespace Drelan.Kesh.Global.Tutorial.Steps;

/// <summary>Points at an interaction of one type whenever it is offered. Something else has to end the lesson.</summary>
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
