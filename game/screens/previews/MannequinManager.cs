using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.Pool;
using Drelan.Kesh.Mission.Mannequin;


namespace Drelan.Kesh.Global.Mannequin;

[Singleton]
[PostResolveDependency(typeof(IDatabaseManager), typeof(IPoolManager))]
public sealed class MannequinManager : Component, IMannequinManager
{
    [Inject] private readonly IPoolManager poolManager = null!;

    /// <summary>Textures that came back. They are used again by whoever wants exactly that size.</summary>
    private readonly List<RenderTexture> textures = [];

    /// <summary>Template of the player's figure.</summary>
    public string PlayerMannequin { get; set; } = "PlayerMannequin";

    public PlayerMannequin CreateMannequin(Vector3 pos, Vector2 size, CameraPointType pointType, out RenderTexture renderTexture)
    {
        var figure = poolManager.GetFromPool(Engine.Templates[PlayerMannequin], pos, Quaternion.Identity).Get<PlayerMannequin>()!;
        figure.BlockRotation = true;
        figure.Init();
        figure.ClothesHelper.InitCustomizationState();
        figure.SetCameraStatus(false);
        figure.SetCameraPoint(pointType);
        renderTexture = TextureOf((int)size.X, (int)size.Y);
        return figure;
    }

    public void ReturnMannequin(PlayerMannequin? mannequin, RenderTexture? renderTexture)
    {
        if (mannequin.IsAlive())
        {
            mannequin.SetCameraStatus(false);
            poolManager.ReturnToPool(mannequin);
        }
        if (renderTexture is not null)
            textures.Add(renderTexture);
    }

    protected override void OnDestroyed()
    {
        foreach (var texture in textures)
            texture.Dispose();
    }

    private RenderTexture TextureOf(int width, int height)
    {
        if (textures.Find(texture => texture.Width == width && texture.Height == height) is not { } found)
            return DrelanUtils.CreateRenderTexture(width, height);
        textures.Remove(found);
        return found;
    }
}
