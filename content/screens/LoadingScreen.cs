using Drelan.Kesh.Global.Loading;

namespace Drelan.Kesh.Content;

/// <summary>What the player sees between two scenes.</summary>
public static class LoadingScreen
{
    /// <summary>Above every other screen.</summary>
    private const int CanvasOrder = 1000;

    private static readonly Color cream = Color.Hex("F3EAD3");
    private static readonly Color honey = Color.Hex("E0A93F");

    private static readonly IReadOnlyList<string> hints =
        ["HINT FIRE", "HINT SLEEP", "HINT TOMB", "HINT CHEST", "HINT FRIENDS", "HINT FOOD", "HINT WEAPON", "HINT ROOF"];

    public static SceneBuilder Add(SceneBuilder s)
    {
        LoadingPreview preview = null!;
        return s
            .Object("Loading preview", o => o.With(out preview).Child("Camera", camera => camera
                .With<Camera>(eye => (preview.CameraForPreview, eye.Clear, eye.FieldOfView, eye.Far) = (eye, ClearMode.Colour, 30, 60))
                .Inactive()))
            .Object("Loading", o => o
                .With<LoadingUIController>(controller => (controller.HintKeys, controller.Preview) = (hints, preview))
                .With(out LoadingView view)
                .Child(Screen(view)));
    }

    private static SceneObject Screen(LoadingView view)
    {
        var canvas = InterfaceBuilding.Element("Screen");
        view.RootCanvas = canvas;
        return new ObjectBuilder(canvas)
            .With<Canvas>(root => root.Order = CanvasOrder)
            .Element("Background", part => part.With<Image>(image => (view.BackgroundImage, image.Color) = (image, Color.Black)))
            .Element("Item frame", part => part.Pin(Anchor.Centre, 0, 90, 620, 620)
                .With<Image>(image => (view.BackgroundItemImage, image.Color) = (image, cream.WithAlpha(0.06f))))
            .Element("Item", part => part.Pin(Anchor.Centre, 0, 90, 600, 600).With<TexturePicture>(picture => view.ItemImage = picture))
            .Element("Name", part => part.Pin(Anchor.Centre, 0, -260, 1200, 60).Text(label => view.ItemNameText = label, 44, honey))
            .Element("Description", part => part.Pin(Anchor.Centre, 0, -320, 1100, 60).Text(label => view.ItemDescriptionText = label, 26, cream))
            .Element("Hint", part => part.Pin(Anchor.Bottom, 0, 130, 1300, 90).Text(label => view.HintText = label, 30, cream))
            .Element("Bar", part => part.Pin(Anchor.Bottom, 0, 90, 900, 10)
                .With<Image>(image => image.Color = cream.WithAlpha(0.15f))
                .With<Slider>(slider => (view.LoadingSlider, slider.Interactable) = (slider, false))
                .Element("Fill", fill => fill.With<Image>(image => image.Color = honey)))
            .Element("Percent", part => part.Pin(Anchor.Bottom, 0, 40, 200, 40).Text(label => view.LoadingPercentText = label, 24, cream));
    }

    private static ObjectBuilder Text(this ObjectBuilder element, Action<Label> keep, float size, Color color) => element.With<Label>(label =>
    {
        (label.Size, label.Color, label.Align, label.Wraps) = (size, color, Anchor.Centre, true);
        keep(label);
    });
}
