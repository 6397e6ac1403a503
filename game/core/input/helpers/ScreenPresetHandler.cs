using System.Numerics;

/// <summary>Moves elements to the positions that fit the aspect ratio of the screen.</summary>
public sealed class ScreenPresetHandler : Component
{
    public IReadOnlyList<ScreenObjectsPreset> ScreenPresets { get; set; } = [];

    public ScreenObjectsPreset? CurrentPreset { get; private set; }

    public void RefreshPreset()
    {
        CurrentPreset = GetClosestPreset();
        CurrentPreset?.Apply();
    }

    /// <summary>Returns the preset whose aspect ratio is closest to the screen's, or null if there are none.</summary>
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

/// <param name="Resolution">Width and height of the screen that the preset is made for. Only their ratio counts.</param>
public sealed record ScreenObjectsPreset(Vector2 Resolution, IReadOnlyList<ScreenPresetObject> ScreenPresetObjects)
{
    public void Apply()
    {
        foreach (var (obj, targetPos) in ScreenPresetObjects)
            obj.LocalPosition = targetPos;
    }
}

public sealed record ScreenPresetObject(Transform Obj, Vector3 TargetPos);
