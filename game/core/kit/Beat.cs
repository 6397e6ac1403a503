namespace Drelan.Kesh.Common.Kit;

/// <summary>Lets an element's <see cref="Group"/> glow and fade, to be noticed.</summary>
public sealed class Beat : Component
{
    private const float Seconds = 1.2f;
    private const float Faintest = 0.35f;

    /// <summary>Each change draws the screen anew: more of them would not look better.</summary>
    private const int Steps = 14;

    protected override void OnUpdate()
    {
        var phase = (float)(Engine.Clock.RealTime / Seconds % 1);
        var wave = 0.5f + 0.5f * MathF.Cos(MathF.Floor(phase * Steps) / Steps * MathF.Tau);
        SceneObject.Get<Group>()!.Alpha = Maths.Lerp(Faintest, 1, wave);
    }
}
