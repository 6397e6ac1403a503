using Drelan.Kesh.Content.Effects;
using Drelan.Kesh.Content.Sounds;
using Drelan.Kesh.Global.Sound;

namespace Drelan.Kesh.Content.Creatures;

/// <summary>Plays the voice of a creature: when it idles, begins to chase somebody, strikes or takes off.</summary>
public sealed class CreatureCries : Component
{
    /// <summary>Seconds without a chase or an attack after which the creature calls again when it begins a chase.</summary>
    private const float CalmSeconds = 8;

    /// <summary>Seconds for which the creature glows as a warning before it strikes. The glow ends when the blow comes.</summary>
    private const float WarningTime = 0.7f;

    private AudioSource throat = null!;
    private CreatureVoice voice = null!;
    private double lastRoused = float.MinValue;

    /// <summary>The creature's tag.</summary>
    public string Creature { get; set; } = "";

    protected override void OnCreated()
    {
        voice = CreatureSounds.Of(Creature);
        if (SceneObject.Get<FightLook>() is { } look)
            look.Voice = voice;
        throat = SceneObject.Add<AudioSource>(made =>
            (made.Group, made.SpatialBlend, made.NearDistance, made.FarDistance) = (SoundManager.EffectGroup, 1, 4, 60));
        SceneObject.Get<Animator>()!.StateEntered += (layer, state) =>
        {
            if (layer == 0)
                Enter(state.Name);
        };
    }

    private void Enter(string state)
    {
        if (state == "IdleAction" && Engine.Random.Next(2) == 0)
            Call(voice.Calls, 0.5f);
        else if (state == "Fly")
        {
            throat.PlayOnce(CreatureSounds.Wings, 0.7f);
            Engine.Burst(HitEffects.Dust, Transform.Position);
        }
        else if (state == "Dead")
            throat.Stop();
        else if (state is "Move" or "Attack")
        {
            // The call warns players whom the creature chases from behind.
            if (state == "Move" && Engine.Clock.Time - lastRoused > CalmSeconds)
                Call(voice.Attacks, 0.8f);
            lastRoused = Engine.Clock.Time;
        }
    }

    /// <summary>
    /// Called by the clips of attacks at their first frame. Players hear attackers behind them, and see the glow even if their
    /// own figure hides the creature's movements.
    /// </summary>
    private void Warn()
    {
        Call(voice.Attacks, 0.9f);
        SceneObject.Get<FigureLook>()?.Flash(FigureLook.Amber, WarningTime);
    }

    private void Call(IReadOnlyList<Sound> calls, float volume)
    {
        if (calls.Count == 0)
            return;
        // Some calls last for seconds. A creature must not go on howling while it bites.
        throat.Stop();
        throat.Pitch = 0.94f + 0.12f * Engine.Random.NextSingle();
        throat.PlayOnce(calls[Engine.Random.Next(calls.Count)], volume);
    }
}
