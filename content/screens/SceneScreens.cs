using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.CanvasManager;
using Drelan.Kesh.Global.PanelManager;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Global.WaitingPanel;
using Drelan.Kesh.Global.YesNoView;

namespace Drelan.Kesh.Content.Screens;

/// <summary>What every scene with screens has: its root canvas, the question dialog and the panel shown while one waits.</summary>
public static class SceneScreens
{
    private const int WheelSteps = 8;

    /// <summary>
    /// Makes the root canvas; it goes into the context's preset objects. Each view is an inactive child, and one of them is set
    /// as the default view: <c>canvas.DefaultView</c>.
    /// </summary>
    public static SceneObject Canvas(out SceneCanvas canvas, Action<ObjectBuilder> views)
    {
        var root = InterfaceBuilding.Element("Canvas");
        var building = new ObjectBuilder(root).With<Canvas>().With<PanelManager>().With(out canvas);
        views(building);
        var made = canvas;
        building.Element("Question", Question).Element("Waiting", waiting => Waiting(waiting, made));
        return root;
    }

    private static void Question(ObjectBuilder question)
    {
        var view = question.Inactive().With<YesNoView>().Built.Get<YesNoView>()!;
        question
            .Element("Dusk", dusk => dusk.Dusk())
            .Element("Panel", panel =>
            {
                panel.Pin(Anchor.Centre, 0, 0, 760, 0).Fits(Fit.Height).Linen().Column(gap: 34, padding: new(48, 40, 48, 44))
                    .Element("Band", band => band.Size(0, 38).Stitched(Embroidery.Rhombs, 4))
                    .Element("Message", text => view.MessageText = Text(text.Size(0, 0).Fits(Fit.Height).Paragraph("", 32, 42, align: Anchor.Centre)))
                    .Element("Buttons", row => row.Size(0, 68).Row(gap: 20, stretches: true)
                        .Element("First", button => view.FirstButtonStaff = Staff(button, ButtonKind.Red, view.FirstButtonClick))
                        .Element("Second", button => view.SecondButtonStaff = Staff(button, ButtonKind.Outlined, view.SecondButtonClick)));
            });
    }

    private static ButtonStaff Staff(ObjectBuilder element, ButtonKind kind, Action clicked)
    {
        element.Size(0, 0).Grows().Picture(kind == ButtonKind.Red ? Looks.RedButton : Looks.OutlinedButton, isHit: true).With<Button>(button => button.Clicked = clicked);
        Label label = null!;
        element.Element("Text", text => label = Text(text.Stretch(new Padding(16, 0)).Bold("", 28, kind == ButtonKind.Red ? Dyes.Cream : Dyes.Ink, Anchor.Centre)));
        label.Overflow = Overflow.Shrinks;
        return new() { ButtonText = label };
    }

    private static void Waiting(ObjectBuilder waiting, SceneCanvas canvas)
    {
        canvas.WaitingPanel = waiting.Inactive().Dusk(0.8f).Built;
        waiting
            .Element("Wheel", wheel => wheel.Pin(Anchor.Centre, 0, 50, 110, 110).Picture(out var image, null).With<GifAnimator>(animator =>
            {
                (animator.TargetImage, animator.WaitingPanel) = (image, waiting.Built);
                animator.Sprites = [.. Enumerable.Range(0, WheelSteps).Select(step => new WheelSprite(WheelSteps - step, WheelSteps))];
            }))
            .Element("Text", text => canvas.WaitingText = Text(text.Pin(Anchor.Centre, 0, -60, 1200, 60).Text("", 32, Dyes.Cream, align: Anchor.Centre)));
    }

    private static Label Text(ObjectBuilder element) => element.Built.Get<Label>()!;
}
