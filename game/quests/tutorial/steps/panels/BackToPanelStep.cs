namespace Drelan.Kesh.Global.Tutorial.Steps;

/// <summary>Stands beside a lesson that waits for a control of a screen: whoever leaves that screen is led back to it.</summary>
/// <param name="agentKey">What the lesson waits for.</param>
public sealed class BackToPanelStep(string agentKey, PanelOpener openedBy) : PolledStep
{
    private const float Period = 0.25f;

    public override void StartProcess() => Poll(Period, () =>
    {
        if (Tutorial.FindAgent(agentKey) is null)
            PointBack(openedBy);
    });
}
