using Drelan.Kesh.Global.Performance;
using Drelan.Kesh.Mission.IndirectDraw.GrassRender;

namespace Drelan.Kesh.Content.Screens;

/// <summary>The graphics presets that players can choose, beginning with the plainest.</summary>
public static class GraphicsPresets
{
    /// <summary>The choices for grass: none, some, much and all.</summary>
    public static IReadOnlyList<GpuDrawerSettings> Grass { get; } =
        [new(0, 0), GrassOf(Quality.Low), GrassOf(Quality.Medium), GrassOf(Quality.High)];

    public static IReadOnlyList<QualityConfig> All { get; } =
    [
        new()
        {
            TitleKey = "LOW", AnalyticKey = "Low", GraphicsType = GraphicsType.Low, RenderPipelineAsset = Quality.Low,
            FarClipPlane = 220, ScreenSizeScale = Quality.Low.RenderScale, GrassRate = 1, MaximumFps = 2,
            LodBias = Quality.Low.DetailDistance,
        },
        new()
        {
            TitleKey = "MEDIUM", AnalyticKey = "Medium", GraphicsType = GraphicsType.Medium, RenderPipelineAsset = Quality.Medium,
            FarClipPlane = 320, GrassRate = 2, MaximumFps = 2, LodBias = Quality.Medium.DetailDistance, AllowBloom = true,
            MinimumDeviceMemory = 2000,
        },
        new()
        {
            TitleKey = "HIGH", AnalyticKey = "High", GraphicsType = GraphicsType.High, RenderPipelineAsset = Quality.High,
            FarClipPlane = 450, GrassRate = 3, MaximumFps = 2, LodBias = Quality.High.DetailDistance, AllowBloom = true,
            MinimumDeviceMemory = 3000,
        },
    ];

    private static GpuDrawerSettings GrassOf(Quality quality) => new(quality.GrassShare, quality.GrassDistance);
}
