using System.Numerics;

namespace Drelan.Engine;

/// <summary>
/// Draws the small pictures that cameras make for the interface. There are often dozens of them, so a few are drawn in each frame, in turn.
/// </summary>
internal sealed class Previews(Quality quality) : IDisposable
{
    private const int MostInFrame = 3;

    private readonly ShaderProgram finish = new("fullscreen.vert", "preview.frag");
    private readonly List<Camera> chosen = [];
    private RenderTarget? canvas;
    private RenderTarget? picture;
    private int turn;

    /// <summary>Returns the cameras whose turn it is.</summary>
    public List<Camera> Choose(List<Camera> cameras)
    {
        chosen.Clear();
        for (var i = 0; i < cameras.Count && chosen.Count < MostInFrame; i++)
        {
            var camera = cameras[(turn + i) % cameras.Count];
            if (camera.Target is { IsDisposed: false, IsDue: true })
                chosen.Add(camera);
        }
        if (chosen.Count > 0)
            turn = (cameras.IndexOf(chosen[^1]) + 1) % cameras.Count;
        return chosen;
    }

    /// <summary>Prepares a canvas for a picture of the target's size.</summary>
    public void Begin(RenderTexture target)
    {
        if (canvas is null || picture is null || canvas.Width < target.Width || canvas.Height < target.Height)
        {
            var (width, height) = (Math.Max(target.Width, canvas?.Width ?? 256), Math.Max(target.Height, canvas?.Height ?? 256));
            canvas?.Dispose();
            picture?.Dispose();
            canvas = RenderTarget.WithSamples(width, height, GlName.HalfFloatColour, quality.Plain ? 2 : 4);
            picture = RenderTarget.ForLight(width, height, depth: false);
        }
        canvas.Use(target.Width, target.Height);
    }

    public void End(RenderTexture target, FullScreen fullScreen)
    {
        canvas!.CopyTo(picture!, depth: false);
        target.Drawing.Use();
        finish.Use();
        finish.SetTexture("picture", 0, picture!.Texture);
        finish.Set("part", new Vector2(target.Width, target.Height) / new Vector2(picture.Width, picture.Height));
        DrawingState.Flat();
        fullScreen.Draw();
        DrawingState.Solid();
        target.MarkAsDrawn();
    }

    /// <summary>Frees the canvases when no camera needs them. They take thirty megabytes for a large picture.</summary>
    public void FreeCanvases()
    {
        canvas?.Dispose();
        picture?.Dispose();
        (canvas, picture) = (null, null);
    }

    /// <summary>Returns the light for pictures without a sky: a lamp over the viewer's shoulder.</summary>
    public static LightSet Light(Camera camera) => new()
    {
        SunDirection = Vector3.Normalize(camera.Transform.ToWorldDirection(new(-0.55f, 0.75f, -0.75f))),
        Sun = LightSet.Linear("FFF0DA", 1.6f),
        Sky = LightSet.Linear("C4CCE0", 0.8f),
        Ground = LightSet.Linear("A08A78", 0.6f),
        Fires = 2,
    };

    public void Dispose()
    {
        finish.Dispose();
        FreeCanvases();
    }
}
