/*
 * Computes how a shake and drunkenness turn the camera and change its field of view over time.
 * CameraEffectHandler holds one instance of each effect, starts or stops it by its type, and runs
 * them in turn in GetCameraParameters. That call also advances their timers by the clock's last
 * delta, so it should run once per camera move. In both effects, a share t falls from 1 to 0 as
 * the time runs out, so they begin at full strength and fade.
 */
using System.Numerics;

namespace Drelan.Kesh.Mission.GameCamera;

/// <summary>An effect that shakes the camera for some time.</summary>
public interface ICameraEffect
{
    /// <summary>
    /// The power is a plain factor despite its name: 1 gives the amplitudes in the constants, 2
    /// doubles them.
    /// </summary>
    void StartEffect(float effectPowerPercent);

    void StopEffect();

    /// <summary>
    /// An active effect adds to the field of view but assigns the rotation, so the last active one
    /// in the handler's array decides the rotation. An inactive effect must leave both as they are.
    /// </summary>
    void HandleEffect(ref Quaternion additionalRotation, ref float additionalFov);

    CameraEffectType GetEffectType();
}

internal static class Waves
{
    public static float Smooth(float from, float to, float t)
    {
        t = Math.Clamp(t, 0, 1);
        // Eases in and out: t = 0.25 gives about 0.16 of the way, 0.5 gives half, and both ends
        // are flat.
        return from + (to - from) * (3 - 2 * t) * t * t;
    }

    /// <summary>Returns a triangle wave with a period of 2: 0 at 0, 1 at 1, and 0 again at 2.</summary>
    public static float PingPong(float x) => 1 - MathF.Abs(Maths.Repeat(x, 2) - 1);
}

public sealed class CameraShakeEffect(GameClock clock) : ICameraEffect
{
    private const float EffectDuration = 2;
    private const float ShakeCount = 12;
    private const float ShakeAmplitude = 2;
    private const float DeltaFOV = -4;
    private const float XYShiftAmplitude = 10;

    private Vector2 randomAngles;
    private float effectMultiplier;
    private float timeLeft;

    public CameraEffectType GetEffectType() => CameraEffectType.Shake;

    public void StartEffect(float effectPowerPercent)
    {
        effectMultiplier = effectPowerPercent;
        // A shake that is still running keeps its tilt direction and only gets the new power and
        // the full time, so the view doesn't swing to another side.
        if (timeLeft <= 0)
        {
            var (sine, cosine) = MathF.SinCos(Random.Shared.NextSingle() * MathF.Tau);
            randomAngles = new Vector2(cosine, sine) * effectPowerPercent * XYShiftAmplitude;
        }
        timeLeft = EffectDuration;
    }

    public void StopEffect() => timeLeft = 0;

    public void HandleEffect(ref Quaternion additionalRotation, ref float additionalFov)
    {
        if (timeLeft <= 0)
            return;
        timeLeft -= clock.Delta;
        var t = Math.Max(timeLeft, 0) / EffectDuration;
        var roll = ShakeAmplitude * effectMultiplier * t;
        additionalFov += Waves.Smooth(0, effectMultiplier * DeltaFOV, t);
        // The tilt fades steadily while the roll swings to and fro, six full swings in all. The
        // shift by 0.5 makes the roll start and end in the middle: at t = 1 the wave is at 11.5,
        // which gives 0.5 and so no roll.
        additionalRotation = Maths.Euler(
            Waves.Smooth(0, randomAngles.X, t), Waves.Smooth(0, randomAngles.Y, t),
            Waves.Smooth(-roll, roll, Waves.PingPong(ShakeCount * t - 0.5f)));
    }
}

public sealed class CameraDrunkEffect(GameClock clock) : ICameraEffect
{
    private const float StartEffectDuration = 45;
    private const float AdditionalDurationPerPower = 5;
    private const float MaxEffectPower = 5;
    private const float DeltaFOV = -3;

    private float effectDuration;
    private float effectPower;
    private float timeLeft;

    public CameraEffectType GetEffectType() => CameraEffectType.Drunk;

    public void StartEffect(float effectPowerPercent)
    {
        // Repeated starts add up to a power of 5 at most and restart the time: power 1 lasts 45 s,
        // power 3 lasts 55 s and power 5 lasts 65 s.
        effectPower = Math.Min(effectPower + effectPowerPercent, MaxEffectPower);
        timeLeft = effectDuration = (effectPower - 1) * AdditionalDurationPerPower + StartEffectDuration;
    }

    public void StopEffect() => (timeLeft, effectPower) = (0, 0);

    public void HandleEffect(ref Quaternion additionalRotation, ref float additionalFov)
    {
        if (timeLeft <= 0)
        {
            // Clears the power as well once the time is up. Otherwise the next start would add to
            // that of the effect that has ended.
            StopEffect();
            return;
        }
        timeLeft -= clock.Delta;
        var t = Math.Max(timeLeft, 0) / effectDuration;
        additionalFov += Waves.Smooth(0, effectPower * DeltaFOV, t);
        additionalRotation = Maths.Euler(Wobble(0.66f, 8), Wobble(2, 24), Wobble(0.4f, 5));

        float Wobble(float amplitude, float count)
        {
            // The limit of the swing shrinks with t, so the wobble dies down. Each axis has its
            // own count, so the three swings don't keep in step.
            var most = t * effectPower * amplitude;
            return Waves.Smooth(-most, most, Waves.PingPong(t * count - 0.5f));
        }
    }
}

/// <summary>Starts, stops and combines the effects that shake the game's camera.</summary>
public sealed class CameraEffectHandler(GameClock clock)
{
    private const float DefaultFOV = 60;

    private readonly ICameraEffect[] cameraEffects = [new CameraShakeEffect(clock), new CameraDrunkEffect(clock)];

    public void StartCameraEffect(CameraEffectType effectType, float effectPowerPercent) =>
        Find(effectType).StartEffect(effectPowerPercent);

    public void StopCameraEffect(CameraEffectType effectType) => Find(effectType).StopEffect();

    public void GetCameraParameters(out Quaternion additionalRotation, out float fov)
    {
        (additionalRotation, var additionalFov) = (Quaternion.Identity, 0f);
        foreach (var effect in cameraEffects)
            effect.HandleEffect(ref additionalRotation, ref additionalFov);
        fov = DefaultFOV + additionalFov;
    }

    private ICameraEffect Find(CameraEffectType effectType) =>
        Array.Find(cameraEffects, effect => effect.GetEffectType() == effectType)
        ?? throw new ArgumentException("Camera effect not found", nameof(effectType));
}
