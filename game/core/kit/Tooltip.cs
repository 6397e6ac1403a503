using System.Numerics;

namespace Drelan.Kesh.Common.Kit;

/// <summary>Shows a short text beside the pointer while it rests on the element.</summary>
public sealed class Tooltip : Component, IPointerOver
{
    private const float Delay = 0.4f;
    private const float Widest = 420;

    private SceneObject? shown;
    private double since = double.PositiveInfinity;
    private Pointer? pointer;

    /// <summary>The translated text. Empty shows nothing.</summary>
    public string Text { get; set; } = "";

    public void OnPointerEnter(Pointer pointer) => (this.pointer, since) = (pointer, Engine.Clock.RealTime);

    public void OnPointerExit(Pointer pointer) => Hide();

    protected override void OnUpdate()
    {
        if (shown is null && Text.Length > 0 && Engine.Clock.RealTime - since > Delay)
            Show(pointer!.Position);
        if (shown is not null && pointer!.IsDown)
            Hide();
    }

    protected override void OnDisabled() => Hide();

    private void Hide()
    {
        since = double.PositiveInfinity;
        shown?.Destroy();
        shown = null;
    }

    private void Show(Vector2 place)
    {
        shown = new ObjectBuilder(InterfaceBuilding.Element("Hint")).With<Group>(group => group.IsHit = false)
            .Parchment().Fits().Column(padding: new(18, 10), stretches: false)
            .Element("Text", text => text.Size(Widest, 0).Paragraph(Text, 22).Fits());
        var label = shown.Find("Text")!.Get<Label>()!;
        if (label.WantedWidth > Widest)
            (shown.Find("Text")!.Rect().Fit, label.Wraps) = (Fit.Height, true);
        else
            label.Wraps = false;
        shown.SetParent(SceneObject.Root, keepWorldPose: false);
        var screen = Engine.Module<Screen>().Size;
        var rect = shown.Rect();
        // Below and to the right of the pointer, or on the other side near the edge of the screen.
        rect.Pivot = new(place.X > screen.X * 0.75f ? 1 : 0, place.Y < screen.Y * 0.25f ? 0 : 1);
        rect.Position = new(place.X + (rect.Pivot.X == 0 ? 18 : -6), place.Y + (rect.Pivot.Y == 0 ? 6 : -18), 0);
    }
}
