using System.Numerics;

namespace Drelan.Engine;

/// <summary>Which parts of the light on a thing have to be computed.</summary>
internal enum PieceLight
{
    Whole,

    /// <summary>All but lamps, as none reaches the thing.</summary>
    Lampless,

    /// <summary>Neither lamps nor shadows, as the thing is far away: see <see cref="LightingDetail"/>.</summary>
    Far,
}

/// <summary>
/// Finds out which light a thing needs. Beyond all shadows and lamps, where nobody sees leaves sway either, simpler shaders will do. Only
/// used for software rendering, where conditions inside a shader save nothing.
/// </summary>
internal sealed class LightingDetail(Quality quality, LampPicker lamps)
{
    public PieceLight LightOf(Vector3 centre, float radius, RenderView view)
    {
        if (!quality.Plain || view.Kind != ViewKind.Eye || lamps.Reach(centre, radius))
            return PieceLight.Whole;
        var away = Vector2.Distance(new(centre.X, centre.Z), new(view.Eye.X, view.Eye.Z)) - radius;
        return away > quality.ShadowRadius * 1.5f ? PieceLight.Far : PieceLight.Lampless;
    }
}
