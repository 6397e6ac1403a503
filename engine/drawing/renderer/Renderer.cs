using System.Numerics;

namespace Drelan.Engine;

/// <summary>
/// Draws the world. Components register here by themselves; the game sets the light and the quality. Without a window, the
/// renderer only keeps the lists of components.
/// </summary>
public sealed class Renderer(GameEngine engine) : EngineModule(engine)
{
    /// <summary>Behind a <see cref="Curtain"/>, one of this many frames is drawn.</summary>
    private const int FramesBehindCurtain = 8;

    private readonly Screen screen = engine.Module<Screen>();
    private readonly SpareMemory spareMemory = new(engine.Clock, engine.Module<Screen>());
    private readonly GpuMeshes meshes = new();
    private readonly List<Camera> inWindow = [];
    private readonly List<Camera> withTarget = [];
    private Quality? quality;
    private Stage? stage;
    private AdaptiveResolution? scale;

    /// <summary>The quality of the pictures. It may be changed at any time and takes effect with the next picture.</summary>
    public Quality Quality
    {
        get => quality ??= screen.IsDrawnBySoftware ? Quality.Low : Quality.High;
        set
        {
            if (quality == value)
                return;
            quality = value;
            stage?.Dispose();
            stage = null;
            scale = null;
        }
    }

    /// <summary>Whether the machine is too slow for the quality. Only known if <see cref="Quality.ScaleFollowsPace"/> is set.</summary>
    public bool IsTooSlow => scale is { IsTooSlow: true };

    /// <summary>Chooses the resolution of the world's picture. Starts again when the height of the window changes.</summary>
    internal AdaptiveResolution Scale => scale?.Lines == screen.Height ? scale : scale = new(Quality, screen.Height, screen.DisplayRate);

    /// <summary>Whether all meshes in view are ready, so that the picture is complete.</summary>
    public bool IsComplete => stage is null or { IsComplete: true };

    /// <summary>Whether the world is drawn over the whole window in this frame.</summary>
    internal bool CoversWindow => IsWorldShown && Cameras.Exists(static camera => camera.Target is null);

    private bool IsWorldShown =>
        !IsCovered && (Curtains == 0 || (!Engine.IsLoadingFrame && Engine.Clock.Frame % FramesBehindCurtain == 0));

    /// <summary>
    /// Whether something covers the whole window for some frames, so that the world need not be drawn. Loading screens use a <see
    /// cref="Curtain"/> instead.
    /// </summary>
    public bool IsCovered { get; set; }

    /// <summary>The light of the hour. All <see cref="Volume"/>s are blended over it.</summary>
    public LightSet Light { get; set; } = new();

    public DayClock Day { get; } = new(engine.Clock);

    /// <summary>Paints the letters of <see cref="WorldText"/>s. Without a painter, the texts are invisible.</summary>
    public ITextPainter? TextPainter { get; set; }

    /// <summary>How far a full gust bends a leaf along x and z, in metres.</summary>
    public Vector2 Wind { get; set; } = new(0.2f, 0.11f);

    /// <summary>
    /// A circle in which water is black or clear: x and z of its middle, its radius in metres, and from 0 (black) to 1 how clear the water
    /// is. With a radius of 0, all water looks alike.
    /// </summary>
    public Vector4 ClearWater { get; set; }

    internal List<Camera> Cameras { get; } = [];

    internal PieceStore Pieces { get; } = new();

    internal List<InstanceField> Fields { get; } = [];

    internal List<TerrainSurface> Terrain { get; } = [];

    internal List<WaterSurface> Water { get; } = [];

    internal List<PuppetRenderer> Puppets { get; } = [];

    internal List<FlameLight> Flames { get; } = [];

    internal List<ParticleEmitter> Emitters { get; } = [];

    internal List<LineRenderer> Lines { get; } = [];

    internal List<WorldText> Texts { get; } = [];

    internal List<Volume> Volumes { get; } = [];

    /// <summary>Number of curtains that hide the world at present.</summary>
    internal int Curtains { get; set; }

    public static Renderer Of(GameEngine engine) => engine.Module<Renderer>();

    public override void Draw()
    {
        if (!screen.HasWindow && !GraphicsCard.IsEmpty)
            return;
        GpuDisposalQueue.Free();
        ChooseCameras();
        if (Cameras.Count == 0)
            return;
        var light = BlendLight();
        Engine.Module<UserInterface>().Prepare();
        stage ??= new Stage(this, Quality, meshes);
        stage.Begin();
        stage.DrawPreviews(withTarget, light, Engine.Clock);
        if (inWindow.Count > 0 && IsWorldShown)
            stage.Draw(inWindow, light, screen, Engine.Clock);
        DrawingState.End();
        spareMemory.Look(Curtains > 0, inWindow.Count > 0 ? inWindow[0].Transform : null);
    }

    public override void Dispose()
    {
        stage?.Dispose();
        stage = null;
        meshes.Dispose();
        base.Dispose();
    }

    private void ChooseCameras()
    {
        inWindow.Clear();
        withTarget.Clear();
        foreach (var camera in Cameras)
            (camera.Target is null ? inWindow : withTarget).Add(camera);
        inWindow.Sort(static (a, b) => a.DrawOrder.CompareTo(b.DrawOrder));
    }

    private LightSet BlendLight()
    {
        var light = Light;
        Volumes.Sort(static (a, b) => a.Priority.CompareTo(b.Priority));
        foreach (var volume in Volumes)
            light = volume.Over(light);
        return light;
    }
}
