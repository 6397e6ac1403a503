using Drelan.Kesh.Global.Sound;

namespace Drelan.Kesh.Content.Sounds;

/// <summary>The air of the woods: wind always, birds by day, crickets, owls and far wolves at night.</summary>
public sealed class Ambience : Component
{
    /// <summary>Hours round the change of day and night in which birds fall silent.</summary>
    private const float Dusk = 1;

    private AudioSource wind = null!;
    private AudioSource birds = null!;
    private AudioSource crickets = null!;
    private AudioSource night = null!;
    private float untilCall = 8;

    protected override void OnCreated()
    {
        wind = Add("Wind", NatureSounds.Wind);
        birds = Add("Birds", NatureSounds.Birds);
        crickets = Add("Crickets", NatureSounds.Crickets);
        night = Add("Night", null);
        wind.Volume = 0.4f;
    }

    protected override void OnUpdate()
    {
        var hour = Renderer.Of(Engine).Day.Hour;
        var day = Maths.SmoothStep(5 - Dusk, 5 + Dusk, hour) * Maths.SmoothStep(21 + Dusk, 21 - Dusk, hour);
        birds.Volume = 0.6f * day;
        crickets.Volume = 0.2f * (1 - day);
        untilCall -= Engine.Clock.Delta;
        if (untilCall > 0)
            return;
        untilCall = 25 + 40 * Engine.Random.NextSingle();
        if (day > 0.1f)
            return;
        night.Pan = Engine.Random.NextSingle() * 1.6f - 0.8f;
        if (Engine.Random.NextSingle() < 0.3f)
            night.PlayOnce(NatureSounds.Wolves, 0.3f);
        else
            night.PlayOnce(NatureSounds.Owl, 0.4f);
    }

    private AudioSource Add(string name, Engine.Sound? sound)
    {
        var child = new SceneObject(name);
        child.SetParent(SceneObject, keepWorldPose: false);
        return child.Add<AudioSource>(source =>
            (source.Sound, source.Loops, source.PlaysOnEnable, source.Group) = (sound, true, sound is not null, SoundManager.EffectGroup));
    }
}
