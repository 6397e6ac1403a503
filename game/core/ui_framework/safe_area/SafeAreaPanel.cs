using System.Numerics;

namespace Drelan.Kesh.Global.CanvasManager;

/// <summary>Keeps an element out of the rounded corners and cut-outs of a display.</summary>
public sealed class SafeAreaPanel : Component
{
    public bool IgnoreXChange { get; set; }

    public bool IgnoreYChange { get; set; }

    public void SetAnchors(Vector2 anchorMin, Vector2 anchorMax) => this.Rect().SetAnchors(
        new(IgnoreXChange ? 0 : anchorMin.X, IgnoreYChange ? 0 : anchorMin.Y),
        new(IgnoreXChange ? 1 : anchorMax.X, IgnoreYChange ? 1 : anchorMax.Y));
}
