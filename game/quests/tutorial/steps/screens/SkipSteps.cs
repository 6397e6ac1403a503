using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Input.AdditionalComponents;
using Drelan.Kesh.Global.PanelManager;

namespace Drelan.Kesh.Global.Tutorial.Steps;

/// <summary>Asks players who take long whether they want to skip the tutorial. Something else has to end the lesson.</summary>
public class SkipTutorialStep : PolledStep
{
    private const float Timer = 1;

    private float skipTimer;

    /// <summary>Seconds between two questions.</summary>
    public float SkipInterval { get; init; } = 30;

    public override void StartProcess()
    {
        skipTimer = SkipInterval;
        if (UseSkip)
            Poll(Timer, CountDown);
    }

    private void CountDown()
    {
        if (Question.IsActive())
            return;
        if (skipTimer > 0)
        {
            skipTimer--;
            return;
        }
        skipTimer = SkipInterval;
        OfferSkip();
    }
}

/// <summary>Can keep the player from walking, so that he looks around first.</summary>
public sealed class InputJoystickBlockStep : SkipTutorialStep
{
    [Inject] private readonly InputJoyStick joystick = null!;
    [Inject] private readonly IPanelManager panelManager = null!;

    public bool DeactivateJoystick { get; init; }

    public override void StartProcess()
    {
        base.StartProcess();
        if (DeactivateJoystick)
            joystick.SetStatus(false);
    }

    public override void StopProcess()
    {
        base.StopProcess();
        panelManager.ResetActiveInputCallers();
        if (DeactivateJoystick)
            joystick.SetStatus(true);
    }
}
