namespace Drelan.Kesh.Global.Tutorial.Steps;

/// <summary>Leads the player back to a screen that he has left while a lesson waits for one of its controls.</summary>
/// <param name="agentKey">Key of the agent that the lesson waits for.</param>
public sealed class BackToPanelStep(string agentKey, PanelOpener openedBy) : PolledStep
{
    private const float Period = 0.25f;

    public override void StartProcess() => Poll(Period, () =>
    {
        if (Tutorial.FindAgent(agentKey) is null)
            PointBack(openedBy);
    });
}
