using System.Collections;
using Drelan.Bindwell.Test.Hack;
using Drelan.Bindwell.Test.Integration;

namespace Drelan.Kesh.Common.Input.Test;

public sealed class InputManagerTest : BaseLoadSceneForTest
{
    private readonly List<float> heard = [];

    protected override string SceneName => "InputManagerTestScene";

    private IInputManager Inputs => context.GetBean<IInputManager>();

    /// <summary>Every new value is reported, limited to its range.</summary>
    [SelfCheckScenario]
    public IEnumerator Invoke_InputManager_Raise()
    {
        yield return LoadScene();
        Inputs.SubscribeToInputEvent(InputType.Horizontal, heard.Add);
        foreach (var value in new[] { 3, 1, -3, 0.5f, MathF.BitIncrement(0.5f), 0.5f, 0.5f })
            Inputs.RaiseInputEvent(InputType.Horizontal, value);
        Inputs.RaiseInputEvent(InputType.Vertical, 1);
        Inputs.RaiseLogicalInputEvent(InputType.Horizontal, true);
        Inputs.RaiseInputEvent(InputType.Horizontal, 1);

        Assert.Equal([1, -1, 0.5f, MathF.BitIncrement(0.5f), 0.5f, 1], heard);
    }

    /// <summary>A listener is called as often as it was added, and each removal removes it once.</summary>
    [SelfCheckScenario]
    public IEnumerator Invoke_InputManager_Unsubscribe()
    {
        yield return LoadScene();
        Inputs.RaiseInputEvent(InputType.Jump, 1);
        Inputs.SubscribeToInputEvent(InputType.Jump, heard.Add, callWithLastInput: true);
        Inputs.SubscribeToInputEvent(InputType.Jump, heard.Add);
        Inputs.RaiseInputEvent(InputType.Jump, 0);
        Inputs.UnsubscribeFromInputEvent(InputType.Jump, heard.Add);
        Inputs.RaiseInputEvent(InputType.Jump, 0.5f);
        Inputs.UnsubscribeFromInputEvent(InputType.Jump, heard.Add);
        Inputs.RaiseInputEvent(InputType.Jump, 1);

        Assert.Equal([1, 0, 0, 0.5f], heard);
    }

    [SelfCheckScenario]
    public IEnumerator Changing_the_mode_sends_zero_on_every_channel()
    {
        yield return LoadScene();
        foreach (var type in Enum.GetValues<InputType>())
            Inputs.SubscribeToInputEvent(type, heard.Add);
        Inputs.SetStandaloneInputsStatus(false);

        Assert.Equal(Enumerable.Repeat(0f, 15), heard);
    }
}
