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
    /// <summary>Text key of the name.</summary>
    public string TitleKey { get; init; } = "localizationKey";

    /// <summary>The name in analytics.</summary>
    public string AnalyticKey { get; init; } = "analyticKey";

    public GraphicsType GraphicsType { get; init; }

    /// <summary>Metres.</summary>
    public float FarClipPlane { get; init; } = 200;

    /// <summary>Size of the world's picture against the window.</summary>
    public float ScreenSizeScale { get; init; } = 1;

    /// <summary>Its whole part picks the grass from the list of the manager.</summary>
    public float GrassRate { get; init; } = 1;

    /// <summary>1 for 30 pictures a second, 2 for 60.</summary>
    public int MaximumFps { get; init; } = 1;

    /// <summary>Megabytes.</summary>
    public float MinimumDeviceMemory { get; init; }

    /// <summary>Multiplies the distances up to which things show their details.</summary>
    public float LodBias { get; init; }

    public bool HQVisual { get; init; }

    public bool FarCustomLod { get; init; }

    public bool AllowBloom { get; init; }

    public GpuDrawerSettings? GrassDrawerSettings { get; init; }

    /// <summary>All that a player doesn't set on his own.</summary>
    public Quality? RenderPipelineAsset { get; init; }
}
