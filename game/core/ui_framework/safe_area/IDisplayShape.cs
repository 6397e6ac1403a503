namespace Drelan.Kesh.Global.CanvasManager;

/// <summary>Widths of the areas at the edges of a display that may be covered, for instance by a notch. In pixels.</summary>
public readonly record struct ScreenInsets(int Upper, int Lower, int Left, int Right);

/// <summary>Tells which part of the display is safe to use.</summary>
public interface IDisplayShape
{
    /// <summary>Whether the platform knows the shape of its display.</summary>
    bool IsSupported { get; }

    /// <summary>Returns the current insets. If this throws, the whole screen is considered safe.</summary>
    ScreenInsets GetInsets();
}

/// <summary>The shape of a desktop window, all of which is visible.</summary>
public sealed class WholeWindow : IDisplayShape
{
    public bool IsSupported => true;

    public ScreenInsets GetInsets() => default;
}
