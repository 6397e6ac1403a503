using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.Mannequin;

namespace Drelan.Kesh.Global.Mannequin;

/// <summary>Lends figures to screens, each with a texture of its own. Both have to be given back together.</summary>
public interface IMannequinManager : IBean
{
    /// <summary>
    /// The local player's likeness, its camera off and its turning blocked. The caller points the camera at the texture.
    /// </summary>
    /// <param name="pos">Somewhere far from the world.</param>
    /// <param name="size">Of the texture, in pixels.</param>
    PlayerMannequin CreateMannequin(Vector3 pos, Vector2 size, CameraPointType pointType, out RenderTexture renderTexture);

    void ReturnMannequin(PlayerMannequin? mannequin, RenderTexture? renderTexture);
}
