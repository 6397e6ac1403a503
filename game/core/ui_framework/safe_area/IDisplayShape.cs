namespace Drelan.Kesh.Global.CanvasManager;

/// <summary>Insets of the part of a display that nothing covers, in pixels.</summary>
public readonly record struct ScreenInsets(int Upper, int Lower, int Left, int Right);

/// <summary>What a platform knows of its display's shape.</summary>
public interface IDisplayShape
{
    /// <summary>False where the platform can't tell at all.</summary>
    bool IsSupported { get; }

    /// <summary>May throw: the whole screen counts as safe then.</summary>
    ScreenInsets GetInsets();
}

/// <summary>A desktop window: all of it is seen.</summary>
public sealed class WholeWindow : IDisplayShape
{
    public bool IsSupported => true;

    public ScreenInsets GetInsets() => default;
}
