using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Loading;

namespace Drelan.Kesh.Content;

/// <summary>The screen between two scenes: something from the game, a piece of advice, and a progress bar.</summary>
public static class LoadingScreen
{
    /// <summary>Draws this canvas above all others.</summary>
    private const int CanvasOrder = 1000;

    private const float PictureSize = 560;

    private static readonly Sprite glow = new GradientSprite(Color.Hex("6B4A2C").WithAlpha(0.45f), Color.Hex("0E0A07").WithAlpha(0.2f));

    private static readonly IReadOnlyList<string> hints =
        ["HINT FIRE", "HINT SLEEP", "HINT TOMB", "HINT CHEST", "HINT FRIENDS", "HINT FOOD", "HINT WEAPON", "HINT CLOTHES"];

    public static SceneBuilder Add(SceneBuilder s)
    {
        LoadingPreview preview = null!;
        return s
            .Object("Loading preview", o => o.With(out preview).Child("Camera", eye => eye
                .With<Camera>(camera =>
                {
                    (camera.Clear, camera.FieldOfView, camera.Near, camera.Far) = (ClearMode.Colour, 30, 0.05f, 60);
                    preview.CameraForPreview = camera;
                })
                .Inactive()))
            .Object(InterfaceBuilding.Element("Loading"), o => o
                .With<Canvas>(canvas => canvas.Order = CanvasOrder)
                .With<LoadingUIController>(controller => (controller.HintKeys, controller.Preview) = (hints, preview))
                .With(out LoadingView view)
                .Element("Screen", screen => Build(screen, view)));
    }

    private static void Build(ObjectBuilder screen, LoadingView view)
    {
        view.RootCanvas = screen;
        screen
            .Element("Background", part => part.Picture(null, Color.Black, isHit: true).Seen(image => view.BackgroundImage = image)
                .With<Curtain>())
            .Element("Glow", part => part.Picture(glow))
            .Element("Frame", part => part.Pin(Anchor.Centre, 0, 130, PictureSize + 40, PictureSize + 40)
                .Picture(new BoxSprite(Theme.Soot.WithAlpha(0.35f), 300)).Seen(image => view.BackgroundItemImage = image))
            .Element("Item", part => part.Pin(Anchor.Centre, 0, 130, PictureSize, PictureSize)
                .With<TexturePicture>(picture => view.ItemImage = picture))
            .Element("Name", part => part.Pin(Anchor.Centre, 0, -215, 1200, 60)
                .Name("", 46, Theme.Honey, Anchor.Centre).Label(label => view.ItemNameText = label))
            .Element("About", part => part.Pin(Anchor.Centre, 0, -272, 1200, 40)
                .Text("", 28, Theme.QuietCream, align: Anchor.Centre).Label(label => view.ItemDescriptionText = label))
            .Element("Band", part => part.Pin(Anchor.Bottom, 0, 196, 460, 20).Stitched(Embroidery.Teeth, 4, Theme.Red))
            .Element("Hint", part => part.Pin(Anchor.Bottom, 0, 126, 1400, 44)
                .Text("", 30, Theme.Cream, align: Anchor.Centre).Label(label => view.HintText = label))
            .Element("Bar", part => part.Pin(Anchor.Bottom, 0, 84, 900, 10)
                .Picture(new BoxSprite(Theme.Cream.WithAlpha(0.14f), 5))
                .With<Slider>(slider => view.LoadingSlider = slider)
                .Element("Fill", fill => view.LoadingSlider.Fill = fill.Picture(new BoxSprite(Theme.Honey, 5)).Built.Rect()))
            .Element("Percent", part => part.Pin(Anchor.Bottom, 0, 40, 200, 32)
                .Bold("", 24, Theme.QuietCream, Anchor.Centre).Label(label => view.LoadingPercentText = label));
    }
}
