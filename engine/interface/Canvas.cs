using System.Numerics;

namespace Drelan.Engine;

/// <summary>
/// The root of a tree of interface elements. Its units are the pixels of a screen of 1920 by 1080. Other screens show the canvas evenly
/// scaled, and wider or higher ones also show more space around it.
/// </summary>
public sealed class Canvas : Component
{
    public static readonly Vector2 Reference = new(1920, 1080);

    private Screen? screen;
    private int layer;

    /// <summary>Canvases of higher order lie above others; those of equal order lie in the order of the scene.</summary>
    public new int Order
    {
        get => layer;
        set
        {
            layer = value;
            Engine.Module<UserInterface>().Sort();
        }
    }

    /// <summary>Screen pixels per canvas unit.</summary>
    public float ScaleFactor => Math.Min(Screen.Width / Reference.X, Screen.Height / Reference.Y);

    /// <summary>Size of the screen in canvas units.</summary>
    public Vector2 Size => Screen.Size / ScaleFactor;

    /// <summary>The canvas's place in the scene. Decides between canvases with equal <see cref="Order"/>.</summary>
    internal long SceneOrder => base.Order;

    internal Vector2 ScreenCentre => Screen.Size / 2;

    private Screen Screen => screen ??= Engine.Module<Screen>();

    protected override void OnEnabled()
    {
        Engine.Module<UserInterface>().Add(this);
        Screen.Resized += FitScreen;
        FitScreen();
    }

    protected override void OnDisabled()
    {
        Screen.Resized -= FitScreen;
        Engine.Module<UserInterface>().Remove(this);
    }

    private void FitScreen()
    {
        if (SceneObject.Parent is not null)
            return;
        Transform.LocalScale = new(ScaleFactor, ScaleFactor, 1);
        ((RectTransform)Transform).ContentChanged();
    }
}
