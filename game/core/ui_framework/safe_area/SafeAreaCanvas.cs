/*
 * Turns the insets of the display into anchors for the panels below this object. OnCreated
 * collects the panels and reads the first area, and OnStart applies it. After that, the screen's
 * Resized event and a slow poll both call CheckArea, which sets the anchors again only if the area
 * has changed.
 */
using Drelan.Kesh.Common.SlowUpdate;

namespace Drelan.Kesh.Global.CanvasManager;

/// <summary>Fits each <see cref="SafeAreaPanel"/> below this object into the safe area of the display.</summary>
public sealed class SafeAreaCanvas : Component
{
    private const float CheckAreaInterval = 10;

    private Screen screen = null!;
    private Rect lastSafeArea;
    private IReadOnlyList<SafeAreaPanel> panelsWithSafeAreaReaction = [];
    private SlowUpdateProc slowCheckArea = null!;

    public IDisplayShape Display { get; set; } = new WholeWindow();

    /// <summary>Returns the safe area of the screen, in pixels.</summary>
    public Rect GetPlatformSafeArea()
    {
        try
        {
            var insets = Display.GetInsets();
            return new Rect(0, 0, screen.Width, screen.Height).Shrink(insets.Left, insets.Lower, insets.Right, insets.Upper);
        }
        catch (Exception exception)
        {
            Engine.Log.Warning($"The display's insets are unknown: {exception.Message}", this);
            return new(0, 0, screen.Width, screen.Height);
        }
    }

    protected override void OnCreated()
    {
        screen = Engine.Module<Screen>();
        if (!Display.IsSupported)
            Enabled = false;
        // Collected once, so panels that are added later are not fitted.
        panelsWithSafeAreaReaction = SceneObject.AllBelow<SafeAreaPanel>(inactiveToo: true);
        lastSafeArea = GetPlatformSafeArea();
        slowCheckArea = new(CheckArea, CheckAreaInterval);
    }

    protected override void OnStart()
    {
        ResizePanels();
        screen.Resized += CheckArea;
    }

    /// <summary>
    /// The poll notices insets that change while the screen keeps its size, which raises no Resized
    /// event.
    /// </summary>
    protected override void OnUpdate() => slowCheckArea.ProceedOnFixedUpdate(Engine.Clock.UnscaledDelta);

    protected override void OnDestroyed() => screen.Resized -= CheckArea;

    private void CheckArea()
    {
        var area = GetPlatformSafeArea();
        if (area == lastSafeArea)
            return;
        lastSafeArea = area;
        ResizePanels();
    }

    private void ResizePanels()
    {
        // Dividing pixels by the screen size gives anchors from 0 to 1. With a width of 2000 and a
        // left inset of 100, the minimum X is 100 / 2000 = 0.05.
        foreach (var panel in panelsWithSafeAreaReaction)
            if (panel.IsAlive())
                panel.SetAnchors(lastSafeArea.Min / screen.Size, lastSafeArea.Max / screen.Size);
    }
}
