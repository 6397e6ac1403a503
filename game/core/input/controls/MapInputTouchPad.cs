using System.Numerics;

namespace Drelan.Kesh.Common.Input.AdditionalComponents;

/// <summary>
/// The pad that scrolls the map. Movements are fractions of the screen's width and height, and the map follows the finger. It rests
/// while there are two fingers, which zoom.
/// </summary>
public class MapInputTouchPad : DragPad
{
    public MapInputTouchPad() => (HorizontalType, VerticalType) = (InputType.HorizontalScrollMap, InputType.VerticalScrollMap);

    public InputType VerticalType { get; set; }

    protected override InputType VerticalChannel => VerticalType;

    protected override Vector2 ValueOf(Vector2 movement) =>
        Engine.Module<InputDevices>().Touches.Count > 1 ? default : movement / Engine.Module<Screen>().Size;
}
