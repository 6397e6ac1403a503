using Drelan.Kesh.Common.Input;

namespace Drelan.Kesh.Tests.Core.Input;

public sealed class InputManagerTests : IDisposable
{
    private readonly TestGame game = TestGame.SelfCheck("InputManagerTestScene");
    private readonly IInputManager inputs;
    private readonly List<float> heard = [];

    public InputManagerTests() => inputs = game.Bean<IInputManager>();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Listeners_hear_each_new_value_held_within_its_range()
    {
        inputs.SubscribeToInputEvent(InputType.Horizontal, heard.Add);
        foreach (var value in new[] { 3, 1, -3, 0.5f, MathF.BitIncrement(0.5f), 0.5f, 0.5f })
            inputs.RaiseInputEvent(InputType.Horizontal, value);
        inputs.RaiseInputEvent(InputType.Vertical, 1);
        inputs.RaiseLogicalInputEvent(InputType.Horizontal, true);
        inputs.RaiseInputEvent(InputType.Horizontal, 1);

        Assert.Equal([1, -1, 0.5f, MathF.BitIncrement(0.5f), 0.5f, 1], heard);
    }

    [Fact]
    public void A_listener_is_told_and_removed_as_often_as_it_was_added()
    {
        inputs.RaiseInputEvent(InputType.Jump, 1);
        inputs.SubscribeToInputEvent(InputType.Jump, heard.Add, callWithLastInput: true);
        inputs.SubscribeToInputEvent(InputType.Jump, heard.Add);
        inputs.RaiseInputEvent(InputType.Jump, 0);
        inputs.UnsubscribeFromInputEvent(InputType.Jump, heard.Add);
        inputs.RaiseInputEvent(InputType.Jump, 0.5f);
        inputs.UnsubscribeFromInputEvent(InputType.Jump, heard.Add);
        inputs.RaiseInputEvent(InputType.Jump, 1);

        Assert.Equal([1, 0, 0, 0.5f], heard);
    }

    [Fact]
    public void Changing_the_mode_sends_zero_on_every_channel()
    {
        foreach (var type in Enum.GetValues<InputType>())
            inputs.SubscribeToInputEvent(type, heard.Add);
        inputs.SetStandaloneInputsStatus(false);

        Assert.Equal(Enumerable.Repeat(0f, 15), heard);
    }
}
