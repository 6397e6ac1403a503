using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.Mannequin;
using Drelan.Kesh.Mission.Pets;

namespace Drelan.Kesh.Global.Mannequin;

/// <summary>
/// Lends previews to screens, each with a picture to draw it into. Who borrows one points its camera at the picture, and gives
/// both back together.
/// </summary>
public interface IMannequinManager : IPostResolved
{
    /// <returns>None for a pet without a preview; there is no picture then either.</returns>
    PetMannequin? CreatePetMannequin(
        IPetInfo petInfo, Vector3 position, Vector2 size, Camera cameraTemplate, out RenderTexture? texture, CameraPointType point);

    void ReturnPetMannequin(PetMannequin mannequin, RenderTexture? texture);

    /// <summary>The local player as he looks now.</summary>
    /// <param name="size">Of the picture, in pixels.</param>
    PlayerMannequin CreateMannequin(Vector3 position, Vector2 size, CameraPointType point, out RenderTexture texture);

    void ReturnMannequin(PlayerMannequin? mannequin, RenderTexture? texture);
}
