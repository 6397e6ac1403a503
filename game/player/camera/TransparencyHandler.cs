namespace Drelan.Kesh.Mission.GameCamera;

/// <param name="FadeDistance">Distance from the camera at which the followed player begins to fade, in metres. 0 turns fading off.</param>
public sealed record TransparencyProcessInfo(float FadeDistance = 0)
{
    public Curve FadeCurve { get; init; } = Curve.Linear((0, 1), (1, 0));
}

/// <summary>Fades out the followed player when the camera comes so near that he would fill the picture.</summary>
public sealed class TransparencyHandler
{
    /// <summary>While the view has to be clear, the player fades as if the camera were this many metres nearer to him.</summary>
    private const float ClearDistance = 2;

    /// <summary>How fast the view clears, in metres a second.</summary>
    private const float ClearingSpeed = 8;

    /// <summary>The player's materials, each with the alpha that it has from afar: spirits are never quite solid.</summary>
    private readonly List<(Material Material, float Alpha)> cachedMaterials = [];
    private TransparencyProcessInfo info = new();

    /// <summary>
    /// Metres to subtract from the camera's distance to get that by which the player fades. From 0 to <see cref="ClearDistance"/>.
    /// </summary>
    private float clearing;

    /// <inheritdoc cref="ICameraManager.SetClearView"/>
    public bool IsViewClear { get; set; }

    public void Init(TransparencyProcessInfo processInfo) => info = processInfo;

    public void SetMaterials(IEnumerable<Material> materials)
    {
        ClearMaterials();
        foreach (var material in materials)
            cachedMaterials.Add((material, material.Colour.A));
    }

    public void ClearMaterials() => cachedMaterials.Clear();

    /// <summary>Called whenever the camera has moved.</summary>
    /// <param name="distance">Distance of the camera from the player, in metres.</param>
    public void Process(float distance, float seconds)
    {
        clearing = Maths.MoveTowards(clearing, IsViewClear ? ClearDistance : 0, ClearingSpeed * seconds);
        if (info.FadeDistance > 0)
            SetAlpha(Math.Clamp(info.FadeCurve.At((info.FadeDistance - (distance - clearing)) / info.FadeDistance), 0, 1));
    }

    public void SetAlpha(float value)
    {
        foreach (var (material, alpha) in cachedMaterials)
            (material.Colour, material.Faded) = (material.Colour.WithAlpha(alpha * value), alpha * value < 1);
    }
}
