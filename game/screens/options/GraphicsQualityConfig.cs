using Drelan.Kesh.Mission.IndirectDraw.GrassRender;

namespace Drelan.Kesh.Global.Performance;

/// <summary>The values of the preset in use. The player's own preset is saved in this form.</summary>
public sealed class GraphicsQualityConfig
{
    public int Index;
    public GraphicsType GraphicsType;
    public string TitleKey = "";
    public float FarClipPlane;
    public float ScreenSizeScale;
    public float Grass;
    [NotSerialized] public Quality? PipelineAsset;
    public int Fps;
    public float LodBias;
    public float MinimumDeviceMemory;
    public bool HQVisual;
    public bool FarCustomLod;
    public bool AllowBloom;
    [NotSerialized] public GpuDrawerSettings? GpuDrawerSettings;

    public GraphicsQualityConfig() { }

    public GraphicsQualityConfig(QualityConfig config)
    {
        (GraphicsType, TitleKey) = (config.GraphicsType, config.TitleKey);
        (FarClipPlane, ScreenSizeScale, LodBias) = (config.FarClipPlane, config.ScreenSizeScale, config.LodBias);
        (Grass, GpuDrawerSettings) = (config.GrassRate, config.GrassDrawerSettings);
        (PipelineAsset, Fps, MinimumDeviceMemory) = (config.RenderPipelineAsset, config.MaximumFps, config.MinimumDeviceMemory);
        (HQVisual, FarCustomLod, AllowBloom) = (config.HQVisual, config.FarCustomLod, config.AllowBloom);
    }

    public GraphicsQualityConfig Copy() => (GraphicsQualityConfig)MemberwiseClone();
}
