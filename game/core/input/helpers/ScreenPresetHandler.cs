using System.Numerics;

/// <summary>Moves elements to the places that suit the shape of the screen.</summary>
public sealed class ScreenPresetHandler : Component
{
    public IReadOnlyList<ScreenObjectsPreset> ScreenPresets { get; set; } = [];

    public ScreenObjectsPreset? CurrentPreset { get; private set; }

    public void RefreshPreset()
    {
        CurrentPreset = GetClosestPreset();
        CurrentPreset?.Apply();
    }

    /// <summary>The first of those whose shape is nearest to the screen's.</summary>
    public ScreenObjectsPreset? GetClosestPreset()
    {
        var screen = Engine.Module<Screen>();
        var shape = screen.Width / (float)screen.Height;
        return ScreenPresets.MinBy(preset => MathF.Abs(preset.Resolution.X / preset.Resolution.Y - shape));
    }

    protected override void OnStart()
    {
        RefreshPreset();
        Engine.Module<Screen>().Resized += RefreshPreset;
    }

    protected override void OnDestroyed() => Engine.Module<Screen>().Resized -= RefreshPreset;
}

/// <param name="Resolution">Width and height of the screen it was made for.</param>
public sealed record ScreenObjectsPreset(Vector2 Resolution, IReadOnlyList<ScreenPresetObject> ScreenPresetObjects)
{
    public void Apply()
    {
        foreach (var (obj, targetPos) in ScreenPresetObjects)
            obj.LocalPosition = targetPos;
    }
}

public sealed record ScreenPresetObject(Transform Obj, Vector3 TargetPos);
