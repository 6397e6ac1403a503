using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Content.Sounds;
using Drelan.Kesh.Global.CanvasManager;
using Drelan.Kesh.Global.PanelManager;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Global.WaitingPanel;

namespace Drelan.Kesh.Content.Screens;

internal static class SceneCanvases
{
    /// <summary>Adds the canvas for all screens of a scene, and hands the services on it to the scene's context.</summary>
    /// <param name="build">Adds the screens to the canvas, and returns the first one to show.</param>
    public static SceneBuilder Canvas(this SceneBuilder s, Func<ObjectBuilder, BaseView> build)
    {
        var root = new ObjectBuilder(InterfaceBuilding.Element("Screens")).With<Canvas>().With<PanelManager>().With<ScreenSounds>()
            .With<SceneCanvas>(out var canvas);
        canvas.DefaultView = build(root);
        root.Element("Waiting", panel => Waiting(panel, canvas));
        return s.Beans(root);
    }

    /// <summary>Adds an object, and hands all its services to the scene's context, including those of inactive children.</summary>
    public static SceneBuilder Beans(this SceneBuilder s, SceneObject root)
    {
        var context = s.Scene.Roots.Select(other => other.Get<SceneContext>()).FirstOrDefault(found => found is not null)
            ?? throw new InvalidOperationException("The context of the scene comes before its services.");
        context.SingletonBeanPresetObjects = [.. context.SingletonBeanPresetObjects, root];
        return s.Object(root);
    }

    private static void Waiting(ObjectBuilder panel, SceneCanvas canvas)
    {
        panel.Dusk(0.8f).Inactive().With<GifAnimator>(out var animator);
        (canvas.WaitingPanel, animator.WaitingPanel) = (panel, panel);
        animator.Sprites = [.. Enumerable.Range(0, 4).Select(size => new Inset(size * 3, Icons.Get("campfire:honey")))];
        panel.Element("Fire", icon => icon.Pin(Anchor.Centre, 0, 60, 120, 120).Picture(out var image, animator.Sprites[0])
            .Kept<Image>(_ => animator.TargetImage = image))
            .Element("Text", text => text.Pin(Anchor.Centre, 0, -50, 1000, 80).Paragraph("", 32, color: Theme.Cream, align: Anchor.Centre)
                .Kept<Label>(label => canvas.WaitingText = label));
    }
}
