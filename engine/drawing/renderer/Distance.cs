using System.Numerics;

namespace Drelan.Engine;

/// <summary>
/// Tells what lies beyond all shadows and lamps, where nobody sees leaves sway. Where the processor draws, a simpler shader does
/// for it, as conditions inside a shader save nothing there.
/// </summary>
internal sealed class Distance(Quality quality, LampPicker lamps)
{
    public bool IsFar(Vector3 centre, float radius, Sight sight) => quality.Plain && sight.Kind == SightKind.Eye
        && Vector2.Distance(new(centre.X, centre.Z), new(sight.Eye.X, sight.Eye.Z)) - radius > quality.ShadowRadius * 1.5f && !lamps.Reach(centre, radius);
}
