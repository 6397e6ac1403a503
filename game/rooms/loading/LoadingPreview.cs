using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;

namespace Drelan.Kesh.Global.Loading;

/// <summary>Shows a slowly turning model of something from the game on the loading screen.</summary>
[Singleton]
public sealed class LoadingPreview : Component, IBean
{
    /// <summary>How fast the model turns, in degrees a second.</summary>
    private const float RotationSpeed = 30;

    /// <summary>Free space around the model in the picture, in metres.</summary>
    private const float Padding = 0.5f;

    /// <summary>Lights the model, as no scene does this while scenes change.</summary>
    private static readonly LightSet light = new()
    {
        SunDirection = LightSet.Direction(azimuth: 215, height: 40),
        Sun = new(3.6f, 3.2f, 2.7f),
        Sky = new(1.1f, 1.15f, 1.3f),
        Ground = new(0.5f, 0.4f, 0.3f),
    };

    [Inject] private readonly IDatabaseManager databaseManager = null!;

    private SceneObject? previewItemInstance;
    private RenderTexture? temporaryRenderTexture;
    private (Vector3 Centre, Vector3 Size) boundItemInstance;
    private LightSet lightOfScene;

    /// <summary>Draws the model. Inactive while no model is shown.</summary>
    public Camera CameraForPreview { get; set; } = null!;

    /// <summary>The position of the model, far from everything else.</summary>
    public Vector3 SpawnPosition { get; set; } = new(0, -2000, 0);

    /// <summary>The camera's position for a model without a size.</summary>
    public Vector3 EmptyPosition { get; set; } = new(0, -2000, -5);

    public Texture? Picture => temporaryRenderTexture;

    /// <summary>Shows a random model and returns its description; null if there are no models.</summary>
    public LoadingPreviewInfo? Show()
    {
        Hide();
        if (databaseManager.GetAllInfoByType<LoadingPreviewInfo>().Random() is not { } info)
            return null;
        // The parent must be this object, as it outlives the scenes that change meanwhile.
        previewItemInstance = info.Template.Instantiate(SceneObject, SpawnPosition, Maths.Euler(info.PreviewScreenRotationAngles));
        // The picture is as high as the screen, but shown at about half that height. This smooths the edges.
        var size = Math.Max(1, Engine.Module<Screen>().Height);
        CameraForPreview.Target = temporaryRenderTexture = new(size, size);
        Focus();
        lightOfScene = Renderer.Of(Engine).Light;
        CameraForPreview.SceneObject.SetActive(true);
        Engine.LoadingFrame += Turn;
        return info;
    }

    public void Hide()
    {
        Engine.LoadingFrame -= Turn;
        if (Picture is not null)
            Renderer.Of(Engine).Light = lightOfScene;
        previewItemInstance?.Destroy();
        previewItemInstance = null;
        CameraForPreview.SceneObject.SetActive(false);
        CameraForPreview.Target = null;
        temporaryRenderTexture?.Dispose();
        temporaryRenderTexture = null;
    }

    protected override void OnUpdate() => Turn(Engine.Clock.Delta);

    private void Turn(float seconds)
    {
        if (!previewItemInstance.IsAlive())
            return;
        ShineOnItem();
        var turn = Maths.Euler(0, RotationSpeed * seconds, 0);
        var item = previewItemInstance.Transform;
        var centre = boundItemInstance.Centre;
        item.SetPose(centre + Vector3.Transform(item.Position - centre, turn), turn * item.Rotation);
    }

    protected override void OnDestroyed()
    {
        Engine.LoadingFrame -= Turn;
        temporaryRenderTexture?.Dispose();
    }

    /// <summary>
    /// Sets the light for the model. A scene that loads meanwhile may set its own, which is remembered and restored by <see cref="Hide"/>.
    /// </summary>
    private void ShineOnItem()
    {
        var renderer = Renderer.Of(Engine);
        if (renderer.Light == light)
            return;
        lightOfScene = renderer.Light;
        renderer.Light = light;
    }

    private void Focus()
    {
        boundItemInstance = Measure(previewItemInstance!);
        var diagonal = boundItemInstance.Size.Length();
        if (diagonal == 0)
        {
            CameraForPreview.Transform.Position = EmptyPosition;
            return;
        }
        var distance = (diagonal + Padding) / 2 / MathF.Tan(CameraForPreview.FieldOfView / 2 * MathF.PI / 180);
        CameraForPreview.Transform.SetPose(boundItemInstance.Centre - Vector3.UnitZ * distance, Quaternion.Identity);
    }

    /// <summary>The centre and size of the box around all visible parts of the model.</summary>
    private static (Vector3 Centre, Vector3 Size) Measure(SceneObject model)
    {
        var (low, high) = (model.Transform.Position, model.Transform.Position);
        foreach (var piece in model.AllBelow<MeshRenderer>())
        {
            var (from, to) = piece.LocalBounds;
            for (var corner = 0; corner < 8 && from != to; corner++)
            {
                var local = new Vector3(Pick(corner & 1, from.X, to.X), Pick(corner & 2, from.Y, to.Y), Pick(corner & 4, from.Z, to.Z));
                var world = Vector3.Transform(local, piece.Transform.Matrix);
                (low, high) = (Vector3.Min(low, world), Vector3.Max(high, world));
            }
        }
        return ((low + high) / 2, high - low);

        static float Pick(int bit, float low, float high) => bit == 0 ? low : high;
    }
}
