namespace Drelan.Kesh.Common.Kit;

/// <summary>Makes an element pulsate to draw attention to it. The element needs a <see cref="Group"/>.</summary>
public sealed class PulseAnimation : Component
{
    private const float Seconds = 1.2f;
    private const float Faintest = 0.35f;

    /// <summary>Changes of opacity in one pulse. Each change redraws the screen, and more of them would not look better.</summary>
    private const int Steps = 14;

    protected override void OnUpdate()
    {
        var phase = (float)(Engine.Clock.RealTime / Seconds % 1);
        var wave = 0.5f + 0.5f * MathF.Cos(MathF.Floor(phase * Steps) / Steps * MathF.Tau);
        SceneObject.Get<Group>()!.Alpha = Maths.Lerp(Faintest, 1, wave);
    }
}
