using System.Numerics;
using Drelan.Kesh.Global.Mannequin;

namespace Drelan.Kesh.Mission.Gallery;

/// <summary>The picture of one figure. It remains when the figure has been returned.</summary>
/// <param name="place">Where the figure stands, out of sight of all others.</param>
internal sealed class Portrait(IMannequinManager mannequins, Vector3 place)
{
    /// <summary>Factor for the resolution of the texture, compared with the screen. It makes the edges smooth.</summary>
    private const float ResolutionFactor = 2;

    private IPortraitModel? model;
    private RenderTexture? texture;
    private bool moves;

    public Mannequin.Mannequin? Figure { get; private set; }

    /// <summary>Null before the first picture is ready.</summary>
    public RenderTexture? Texture => IsReady ? texture : null;

    public bool IsReady { get; private set; }

    /// <summary>Creates the figure, unless it is there already.</summary>
    /// <param name="size">Size of the picture on the screen, in pixels.</param>
    /// <param name="moves">Whether the figure is drawn in every frame, or only once.</param>
    public void Take(IPortraitModel model, Vector2 size, bool moves)
    {
        if (Figure is null)
        {
            this.model = model;
            Figure = model.CreateMannequin(mannequins, place, size * ResolutionFactor, out var lent);
            if (texture is null)
                texture = lent;
            else
                mannequins.ReturnMannequin(null, lent);
            if (Figure?.MannequinCamera is not { } camera || texture is null)
                return;
            camera.Target = texture;
            Figure.SetCameraStatus(true);
        }
        else if (this.moves == moves)
            return;
        this.moves = moves;
        texture!.OnlyOnDemand = true;
        texture.Redraw();
        if (!moves)
            model.Hold(Figure);
    }

    /// <summary>Has to be called once a frame. A figure that stands still is returned as soon as its picture has been drawn.</summary>
    public void Advance()
    {
        if (Figure is null || texture is null)
            return;
        if (moves)
            model!.Move(Figure);
        if (texture.IsDue)
            return;
        IsReady = true;
        if (!moves)
        {
            Leave();
            return;
        }
        texture.OnlyOnDemand = false;
        texture.Redraw();
    }

    /// <summary>Returns the figure. The picture remains.</summary>
    public void Leave()
    {
        if (Figure is null)
            return;
        if (Figure.MannequinCamera is { } camera)
            camera.Target = null;
        Figure.BlockRotation = true;
        model!.Leave(mannequins, Figure);
        Figure = null;
    }

    /// <summary>Returns the figure and the texture.</summary>
    public void Clear()
    {
        Leave();
        if (texture is not null)
        {
            texture.OnlyOnDemand = false;
            mannequins.ReturnMannequin(null, texture);
        }
        (texture, IsReady) = (null, false);
    }
}
