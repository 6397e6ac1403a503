using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.Mannequin;
using Drelan.Kesh.Mission.Pets;

namespace Drelan.Kesh.Global.Mannequin;

/// <summary>
/// Lends figures for previews to screens, each with a texture. The borrower sets the texture as the target of the figure's camera, and
/// returns both.
/// </summary>
public interface IMannequinManager : IPostResolved
{
    /// <returns>Null for a pet without a preview. The texture is null as well then.</returns>
    PetMannequin? CreatePetMannequin(
        IPetInfo petInfo, Vector3 position, Vector2 size, Camera cameraTemplate, out RenderTexture? texture, CameraPointType point);

    void ReturnPetMannequin(PetMannequin mannequin, RenderTexture? texture);

    /// <summary>Lends a figure that looks like the local player.</summary>
    /// <param name="size">Size of the texture, in pixels.</param>
    PlayerMannequin CreateMannequin(Vector3 position, Vector2 size, CameraPointType point, out RenderTexture texture);

    void ReturnMannequin(PlayerMannequin? mannequin, RenderTexture? texture);
}
