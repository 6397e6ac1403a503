using System.Numerics;

namespace Drelan.Kesh.Common.Input.AdditionalComponents;

/// <summary>The pad for moving the map: the land follows the finger, in shares of the screen.</summary>
public class MapInputTouchPad : DragPad
{
    public MapInputTouchPad() => (HorizontalType, VerticalType) = (InputType.HorizontalScrollMap, InputType.VerticalScrollMap);

    public InputType VerticalType { get; set; }

    protected override InputType VerticalChannel => VerticalType;

    protected override Vector2 ValueOf(Vector2 movement) => movement / Engine.Module<Screen>().Size;
}
