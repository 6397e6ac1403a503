using System.Numerics;
using Drelan.Kesh.Global.Mannequin;

namespace Drelan.Kesh.Mission.Gallery;

/// <summary>The picture of one sitter. It stays when the figure has left.</summary>
/// <param name="place">Where the figure stands, out of sight of all others.</param>
internal sealed class Portrait(IMannequinManager mannequins, Vector3 place)
{
    /// <summary>Twice as fine as it is shown, for smooth edges.</summary>
    private const float Finer = 2;

    private ISitter? sitter;
    private RenderTexture? texture;
    private bool moves;

    public Mannequin.Mannequin? Figure { get; private set; }

    /// <summary>None before the first picture is ready.</summary>
    public RenderTexture? Texture => IsReady ? texture : null;

    public bool IsReady { get; private set; }

    /// <summary>Brings the figure in, unless it is there.</summary>
    /// <param name="size">On the screen, in pixels.</param>
    /// <param name="moves">Goes on being drawn, or is drawn once.</param>
    public void Take(ISitter sitter, Vector2 size, bool moves)
    {
        if (Figure is null)
        {
            this.sitter = sitter;
            Figure = sitter.Sit(mannequins, place, size * Finer, out var lent);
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
            sitter.Hold(Figure);
    }

    /// <summary>Once a frame while the figure is there. One that stands still leaves as soon as its picture is drawn.</summary>
    public void Advance()
    {
        if (Figure is null || texture is null)
            return;
        if (moves)
            sitter!.Move(Figure);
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

    /// <summary>The picture stays.</summary>
    public void Leave()
    {
        if (Figure is null)
            return;
        if (Figure.MannequinCamera is { } camera)
            camera.Target = null;
        Figure.BlockRotation = true;
        sitter!.Leave(mannequins, Figure);
        Figure = null;
    }

    /// <summary>Gives back figure and picture.</summary>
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
