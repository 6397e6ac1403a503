using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.Pool;
using Drelan.Kesh.Mission.Mannequin;
using Drelan.Kesh.Mission.Pets;

namespace Drelan.Kesh.Global.Mannequin;

[Singleton]
[PostResolveDependency(typeof(IDatabaseManager), typeof(IPoolManager))]
public sealed class MannequinManager : Component, IMannequinManager
{
    [Inject] private readonly IPoolManager poolManager = null!;

    /// <summary>Textures that nobody uses, the longest unused one first.</summary>
    private readonly List<RenderTexture> textures = [];

    /// <summary>Name of the template for the player's figure.</summary>
    public string PlayerMannequin { get; set; } = "PlayerMannequin";

    public void PostResolved() { }

    public PetMannequin? CreatePetMannequin(
        IPetInfo petInfo, Vector3 position, Vector2 size, Camera cameraTemplate, out RenderTexture? texture, CameraPointType point)
    {
        texture = null;
        if (petInfo.GetMannequin() is not { } template)
            return null;
        var mannequin = poolManager.GetFromPool(template, position, Quaternion.Identity);
        var camera = poolManager.GetFromPool(cameraTemplate);
        mannequin.SetCamera(camera);
        mannequin.SetCameraStatus(true);
        mannequin.SetCameraPoint(point);
        texture = TextureOf(size);
        mannequin.SetMannequinRotation(Quaternion.Identity);
        mannequin.BlockRotation = true;
        return mannequin;
    }

    public void ReturnPetMannequin(PetMannequin mannequin, RenderTexture? texture)
    {
        if (mannequin.MannequinCamera is { } camera)
        {
            mannequin.SetCameraStatus(false);
            mannequin.MannequinCamera = null;
            poolManager.ReturnToPool(camera);
        }
        poolManager.ReturnToPool(mannequin);
        Keep(texture);
    }

    public PlayerMannequin CreateMannequin(Vector3 position, Vector2 size, CameraPointType point, out RenderTexture texture)
    {
        var mannequin = poolManager.GetFromPool(Engine.Templates[PlayerMannequin], position, Quaternion.Identity).Get<PlayerMannequin>()!;
        mannequin.BlockRotation = true;
        mannequin.Init();
        mannequin.ClothesHelper.InitCustomizationState();
        mannequin.SetCameraStatus(false);
        mannequin.SetCameraPoint(point);
        texture = TextureOf(size);
        return mannequin;
    }

    public void ReturnMannequin(PlayerMannequin? mannequin, RenderTexture? texture)
    {
        if (mannequin is not null)
        {
            mannequin.SetCameraStatus(false);
            poolManager.ReturnToPool(mannequin);
        }
        Keep(texture);
    }

    protected override void OnDestroyed()
    {
        foreach (var texture in textures)
            texture.Dispose();
        textures.Clear();
    }

    private RenderTexture TextureOf(Vector2 size)
    {
        var (width, height) = ((int)size.X, (int)size.Y);
        var index = textures.FindIndex(texture => texture.Width == width && texture.Height == height);
        if (index < 0)
            return DrelanUtils.CreateRenderTexture(width, height);
        var found = textures[index];
        textures.RemoveAt(index);
        return found;
    }

    private void Keep(RenderTexture? texture)
    {
        if (texture is not null)
            textures.Add(texture);
    }
}
