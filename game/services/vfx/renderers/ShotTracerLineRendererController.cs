/*
 * Draws a shot as a line with two points, from its position to the end of its flight. Emit sets
 * the points and remembers the muzzle, LateUpdateProcess can then move the first point along with
 * it, and Stop clears both.
 */
namespace Drelan.Kesh.Global.VFX;

/// <summary>Displays the trace of a shot as a line.</summary>
public sealed class ShotTracerLineRendererController : BaseVFXRendererController
{
    private Transform? muzzle;
    private LineRenderer? lineRenderer;
    /// <summary>
    /// Read once at creation, so that factors do not build up: a width of 0.1 with factor 2 gives
    /// 0.2 for every such shot.
    /// </summary>
    private (float Start, float End) templateWidth;

    /// <summary>Whether the line stays attached to the muzzle while that moves.</summary>
    public bool StartPositionByMuzzle { get; set; }

    private LineRenderer Line => lineRenderer ??= SceneObject.GetBelow<LineRenderer>()
        ?? throw new VFXException($"{SceneObject} has no LineRenderer.");

    public override void Emit(VFXParameters parameters)
    {
        var shot = WrongVFXParametersException.Require<ShotTracerVFXParameters>(this, parameters);
        muzzle = shot.Muzzle;
        Line.Points.Clear();
        Line.Points.Add(shot.Position);
        Line.Points.Add(shot.Position + shot.Direction * shot.Length);
        if (shot.WidthMultiplier > -1)
            (Line.StartWidth, Line.EndWidth) = (templateWidth.Start * shot.WidthMultiplier, templateWidth.End * shot.WidthMultiplier);
    }

    public override void LateUpdateProcess()
    {
        // If the muzzle's object is gone, the line keeps its last start. After Stop there is no
        // point to move.
        if (StartPositionByMuzzle && muzzle is { } from && from.SceneObject.IsAlive() && Line.Points.Count > 0)
            Line.Points[0] = from.Position;
    }

    public override void Stop()
    {
        muzzle = null;
        Line.Points.Clear();
    }

    protected override void OnCreated() => templateWidth = (Line.StartWidth, Line.EndWidth);
}
