using System.Numerics;

namespace Drelan.Kesh.Common.Input.AdditionalComponents;

/// <summary>
/// The pad that turns the camera. Movements are divided by the longer side of the screen, so that both directions are equally fast.
/// </summary>
public class InputTouchPad : DragPad
{
    private float maxScreenSide;

    public InputType VecrticalType { get; set; } = InputType.Vertical;

    protected override InputType VerticalChannel => VecrticalType;

    protected override void OnCreated()
    {
        var size = Engine.Module<Screen>().Size;
        maxScreenSide = Math.Max(size.X, size.Y);
    }

    protected override Vector2 ValueOf(Vector2 movement) => -movement / maxScreenSide;
}
