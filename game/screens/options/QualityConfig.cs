using Drelan.Kesh.Mission.IndirectDraw.GrassRender;

namespace Drelan.Kesh.Global.Performance;

public enum GraphicsType
{
    Custom = 0,
    Low = 1,
    Medium = 2,
    High = 3,
    Ultra = 4,
    Standalone = 5,
}

/// <summary>A graphics preset.</summary>
public sealed record QualityConfig
{
    /// <summary>Translation key of the name.</summary>
    public string TitleKey { get; init; } = "localizationKey";

    /// <summary>The preset's name in analytics.</summary>
    public string AnalyticKey { get; init; } = "analyticKey";

    public GraphicsType GraphicsType { get; init; }

    /// <summary>Distance up to which the world is drawn, in metres.</summary>
    public float FarClipPlane { get; init; } = 200;

    /// <summary>Resolution of the world's picture, as a share of the window's.</summary>
    public float ScreenSizeScale { get; init; } = 1;

    /// <summary>Level of the grass. Its whole part is an index in the quality manager's list of grass settings.</summary>
    public float GrassRate { get; init; } = 1;

    /// <summary>1 for 30 frames a second, 2 for 60.</summary>
    public int MaximumFps { get; init; } = 1;

    /// <summary>Memory that a machine needs for this preset, in megabytes.</summary>
    public float MinimumDeviceMemory { get; init; }

    /// <summary>Factor for the distances up to which objects show their details.</summary>
    public float LodBias { get; init; }

    public bool HQVisual { get; init; }

    public bool FarCustomLod { get; init; }

    public bool AllowBloom { get; init; }

    public GpuDrawerSettings? GrassDrawerSettings { get; init; }

    /// <summary>All settings that a player can't change by himself.</summary>
    public Quality? RenderPipelineAsset { get; init; }
}
