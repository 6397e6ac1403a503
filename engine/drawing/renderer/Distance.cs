using System.Numerics;

namespace Drelan.Engine;

/// <summary>What has to be worked out for the light on a thing.</summary>
internal enum PieceLight
{
    /// <summary>Everything.</summary>
    Whole,

    /// <summary>No lamp reaches it.</summary>
    Lampless,

    /// <summary>See <see cref="Distance"/>.</summary>
    Far,
}

/// <summary>
/// Tells what lies beyond all shadows and lamps, where nobody sees leaves sway. Where the processor draws, simpler shaders do for
/// it, as conditions inside a shader save nothing there.
/// </summary>
internal sealed class Distance(Quality quality, LampPicker lamps)
{
    public PieceLight LightOf(Vector3 centre, float radius, Sight sight)
    {
        if (!quality.Plain || sight.Kind != SightKind.Eye || lamps.Reach(centre, radius))
            return PieceLight.Whole;
        var away = Vector2.Distance(new(centre.X, centre.Z), new(sight.Eye.X, sight.Eye.Z)) - radius;
        return away > quality.ShadowRadius * 1.5f ? PieceLight.Far : PieceLight.Lampless;
    }
}
