using System.Numerics;

namespace Drelan.Engine;

/// <summary>Draws the world at one quality, with everything that this takes on the graphics card.</summary>
internal sealed unsafe class Stage : IDisposable
{
    private readonly Renderer world;
    private readonly Quality quality;
    private readonly GpuMeshes meshes;
    private readonly FieldPainter fields;
    private readonly PiecePainter pieces;
    private readonly TerrainPainter terrain;
    private readonly PuppetPainter puppets;
    private readonly WaterPainter water;
    private readonly ParticlePainter particles = new();
    private readonly SpritePainter sprites = new();
    private readonly SkyPainter sky;
    private readonly FullScreen fullScreen = new();
    private readonly ViewBuffer views = new();
    private readonly PostShaders post;
    private readonly LampPicker lamps = new();
    private readonly ShadowMap shadows;
    private readonly Previews previews;
    private readonly RenderView eye = new();
    private readonly RenderView mirrored = new();
    private Frames? frames;
    private ViewData viewData;

    /// <param name="meshes">Meshes that outlive the stage, so that nothing vanishes for a while when the quality changes.</param>
    public Stage(Renderer world, Quality quality, GpuMeshes meshes)
    {
        (this.world, this.quality, this.meshes) = (world, quality, meshes);
        var lighting = new LightingDetail(quality, lamps);
        fields = new(meshes, quality, lighting);
        pieces = new(meshes, quality, lighting);
        terrain = new(quality, lighting);
        puppets = new(quality);
        water = new(quality);
        shadows = new(quality);
        previews = new(quality);
        sky = new(quality, fullScreen);
        post = new(quality);
    }

    /// <summary>Whether all meshes in view are ready.</summary>
    public bool IsComplete => meshes.IsComplete;

    /// <summary>Draws what the cameras see into the window. All of them share the shadows and reflections of the first camera.</summary>
    public void Draw(List<Camera> cameras, in LightSet light, Screen screen, GameClock clock)
    {
        var scale = world.Scale;
        // Frames count only while the player uses this window: other programs may need the machine otherwise.
        if (meshes.IsComplete && world.Curtains == 0 && screen is { IsUsed: true, IsFocused: true })
            scale.Note(screen.BusyTime);
        if (frames is null || !frames.Fit(screen, scale.Value))
        {
            frames?.Dispose();
            frames = new(quality, post, fullScreen, screen, scale.Value);
        }
        var first = cameras[0];
        eye.Set(ViewKind.Eye, first);
        PrepareView(light, clock);
        DrawShadows(first, light);
        var mirror = DrawMirror(light);
        if (first.Clear == ClearMode.Sky)
        {
            Look(eye, frames.Canvas.Width, frames.Canvas.Height);
            sky.Prepare(light);
        }
        frames.Canvas.Use();
        foreach (var camera in cameras)
        {
            eye.Set(ViewKind.Eye, camera);
            Draw(camera, light, clock, mirror, frames.Canvas.Width, frames.Canvas.Height, hasSky: camera == first);
        }
        if (frames.Canvas != frames.Picture)
            frames.Canvas.CopyTo(frames.Picture, depth: true);
        eye.Set(ViewKind.Eye, first);
        frames.Post.Draw(frames.Picture, light, screen, eye);
        Look(eye, screen.Width, screen.Height);
        sprites.DrawTexts(world, eye, frames.Picture.Depth, screen);
    }

    /// <summary>Draws the cameras that have a texture as their target and whose turn it is.</summary>
    public void DrawPreviews(List<Camera> cameras, in LightSet light, GameClock clock)
    {
        if (cameras.Count == 0)
            previews.FreeCanvases();
        foreach (var camera in previews.Choose(cameras))
        {
            var target = camera.Target!;
            var lit = camera.Clear == ClearMode.Sky ? light : Previews.Light(camera);
            previews.Begin(target);
            eye.Set(ViewKind.Preview, camera);
            PrepareView(lit, clock);
            viewData.ShadowShape = default;
            Draw(camera, lit, clock, mirror: 0, target.Width, target.Height);
            previews.End(target, fullScreen);
        }
    }

    public void Dispose()
    {
        frames?.Dispose();
        IDisposable[] parts =
            [fields, pieces, terrain, puppets, water, particles, sprites, sky, fullScreen, views, shadows, previews, post];
        foreach (var part in parts)
            part.Dispose();
    }

    /// <summary>Prepares a frame. Has to be called before anything is drawn.</summary>
    public void Begin()
    {
        meshes.BeginFrame();
        terrain.FreeUnusedTiles(world.Terrain);
        water.FreeUnusedMeshes(world.Water);
        foreach (var batch in world.Pieces.Batches)
            if (batch.Pieces.Count > 0 && meshes.IsKnown(batch.Mesh))
                batch.Refresh();
        DrawingState.Begin();
    }

    private void PrepareView(in LightSet light, GameClock clock)
    {
        viewData.Use(light);
        viewData.EyeAndTime.W = clock.WaveTime;
        viewData.Wind = new(world.Wind, 0, 0);
        lamps.Fill(ref viewData, world.Flames, eye.Eye, light, clock.WaveTime);
    }

    private void Look(RenderView view, int width, int height)
    {
        view.Height = height;
        viewData.Use(view, new(width, height));
        views.Upload(ref viewData);
    }

    private void DrawShadows(Camera camera, in LightSet light)
    {
        viewData.ShadowShape = shadows.Shape;
        if (shadows.CanStay(camera, eye.Eye, light.SunDirection) && meshes.IsComplete)
            return;
        shadows.Aim(light.SunDirection, eye.Eye, camera.Transform.Forward, camera.LayerMask);
        viewData.SunViewProjection = shadows.View.ViewProjection;
        if (quality.ShadowSize == 0)
            return;
        shadows.Begin();
        Look(shadows.View, quality.ShadowSize, quality.ShadowSize);
        DrawSolids(shadows.View);
        shadows.End();
    }

    // Draws the world upside down, cut off at the water's level. Returns 0 if no water is in view.
    private uint DrawMirror(in LightSet light)
    {
        if (frames!.Mirror is not { } mirror || water.LevelInSight(world.Water, eye) is not { } level)
            return 0;
        var reflection = Matrix4x4.CreateReflection(new Plane(0, 1, 0, -level));
        mirrored.Set(
            ViewKind.Mirror, reflection * eye.View, eye.Projection, Vector3.Transform(eye.Eye, reflection), eye.LayerMask,
            eye.Near, eye.Far, clipPlane: new(0, 1, 0, -level + 0.02f));
        Look(mirrored, mirror.Width, mirror.Height);
        mirror.Use();
        Gl.Clear(GlName.ColourBit | GlName.DepthBit);
        Gl.Enable(GlName.ClipPlane);
        Gl.CullFace(GlName.Back);
        DrawSolids(mirrored);
        // The shader of the sky gives no distance to the clip plane, so a graphics card might cut off any part of the sky.
        Gl.Disable(GlName.ClipPlane);
        sky.Draw(light, mirrored, isPrepared: false);
        Gl.CullFace(GlName.Front);
        return mirror.Texture;
    }

    private void Draw(Camera camera, in LightSet light, GameClock clock, uint mirror, int width, int height, bool hasSky = false)
    {
        Look(eye, width, height);
        Clear(camera);
        DrawSolids(eye);
        if (camera.Clear == ClearMode.Sky)
            sky.Draw(light, eye, hasSky);
        Gl.Enable(GlName.Blending);
        Gl.BlendFuncSeparate(GlName.SourceAlpha, GlName.OneMinusSourceAlpha, GlName.Zero, GlName.One);
        water.Draw(world.Water, world.ClearWater, eye, shadows.Texture, mirror == 0 && hasSky ? sky.Dome : mirror);
        pieces.Draw(world.Pieces, eye, shadows.Texture, faded: true);
        // Alpha is the mask for outlines: the spirit world has to outline a ghost before any ground.
        Gl.BlendFuncSeparate(GlName.SourceAlpha, GlName.OneMinusSourceAlpha, GlName.One, GlName.OneMinusSourceAlpha);
        puppets.Draw(world.Puppets, eye, shadows.Texture, faded: true);
        sprites.Draw(world, eye, shadows.Texture);
        particles.Draw(world.Emitters, eye, clock.Time, light);
        Gl.Disable(GlName.Blending);
    }

    private static void Clear(Camera camera)
    {
        var colour = camera.Background;
        if (camera.Clear == ClearMode.Colour)
            Gl.ClearColor(MathF.Pow(colour.R, 2.2f), MathF.Pow(colour.G, 2.2f), MathF.Pow(colour.B, 2.2f), 0);
        Gl.Clear(GlName.DepthBit | (camera.Clear == ClearMode.Nothing ? 0 : GlName.ColourBit));
        Gl.ClearColor(0, 0, 0, 0);
    }

    private void DrawSolids(RenderView view)
    {
        if (view.Kind is ViewKind.Eye or ViewKind.Sun)
            view.Occlusion.Fill(world.Pieces, view);
        pieces.Draw(world.Pieces, view, shadows.Texture);
        // Buildings are most of a village: software rendering can start on them while the commands for everything else are prepared.
        if (view.Kind == ViewKind.Eye)
            quality.BeginWork();
        puppets.Draw(world.Puppets, view, shadows.Texture);
        fields.Draw(world.Fields, view, shadows.Texture);
        // Within the small range of plain shadows, the ground hardly ever throws a shadow on itself.
        if (!quality.Plain || view.Kind != ViewKind.Sun)
            terrain.Draw(world.Terrain, view, shadows.Texture);
        quality.BeginWork();
    }
}
