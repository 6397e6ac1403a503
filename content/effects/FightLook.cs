using System.Numerics;
using Drelan.Kesh.Content.Sounds;
using Drelan.Kesh.Global.Sound;
using Drelan.Kesh.Mission.PlayerFight;

namespace Drelan.Kesh.Content.Effects;

/// <summary>
/// Shows that a figure is struck: it flashes, flinches, cries and loses fur. An event of its death clip tells when it falls.
/// </summary>
public sealed class FightLook : Component, IFightLook
{
    /// <summary>Layer of the animator that bends the trunk.</summary>
    private const string FlinchLayer = "Hit";

    private const float FlinchTime = 0.3f;

    /// <summary>Seconds until the trunk is bent. At once, it would jerk.</summary>
    private const float BendTime = 0.06f;

    private FigureLook look = null!;
    private Animator? animator;
    private AudioSource voice = null!;
    private int flinchLayer;
    private float flinched = FlinchTime;

    /// <summary>
    /// How far the trunk is bent by a blow, from 0 to 1. Kept here because each message from another player's game overwrites the layer's
    /// weight in the animator of his figure.
    /// </summary>
    private float bent;

    /// <summary>
    /// Colour of the flash: <see cref="FigureLook.White"/> for targets of players, <see cref="FigureLook.Red"/> for players.
    /// </summary>
    public Color Flash { get; set; } = FigureLook.White;

    /// <summary>Height above the feet at which blows land, in metres.</summary>
    public float Height { get; set; } = 1.1f;

    /// <summary>Particles that fly off with a blow, or null for none. See <see cref="HitEffects.Tufts"/>.</summary>
    public ParticleKind? Tufts { get; set; }

    public CreatureVoice? Voice { get; set; }

    public void ShowHit(Vector3 from)
    {
        look.Flash(Flash);
        // Cold and poison hurt without a blow.
        if (from == default)
            return;
        flinched = 0;
        Bend();
        var place = Contact(from);
        Engine.Burst(HitEffects.Flare, place);
        Engine.Burst(HitEffects.Star, place);
        if (Tufts is { } tufts)
            Engine.Burst(tufts, place);
        Play(WorkSounds.Hit, 0.9f);
        Cry(Voice?.Hurt);
    }

    public void ShowBlock(Vector3 from)
    {
        Engine.Burst(HitEffects.Star, Contact(from));
        Play(WorkSounds.Block, 0.8f);
    }

    public void ShowDeath(float seconds)
    {
        look.Fade(seconds);
        if (seconds > 0)
            Engine.Burst(HitEffects.Souls, Transform.Position + Vector3.UnitY * 0.2f);
    }

    protected override void OnCreated()
    {
        look = SceneObject.Get<FigureLook>() ?? SceneObject.Add<FigureLook>();
        animator = SceneObject.Get<Animator>();
        flinchLayer = animator?.Graph?.Layers.Index().FirstOrDefault(layer => layer.Item.Name == FlinchLayer).Index ?? 0;
        voice = SceneObject.Get<AudioSource>() ?? SceneObject.Add<AudioSource>(made =>
            (made.Group, made.SpatialBlend, made.NearDistance, made.FarDistance) = (SoundManager.EffectGroup, 1, 2.5f, 35));
    }

    protected override void OnUpdate()
    {
        if (flinched >= FlinchTime || flinchLayer == 0)
            return;
        flinched += Engine.Clock.Delta;
        var wanted = flinched < FlinchTime ? Maths.SmoothStep(FlinchTime, 0.1f, flinched) : 0;
        bent = Maths.MoveTowards(bent, wanted, Engine.Clock.Delta / BendTime);
        Bend();
    }

    /// <summary>Called by an event of the death clip.</summary>
    private void Fall()
    {
        Engine.Burst(HitEffects.Thud, Transform.Position);
        Cry(Voice?.Deaths);
    }

    private void Bend()
    {
        if (flinchLayer > 0)
            animator!.SetLayerWeight(flinchLayer, bent);
    }

    private Vector3 Contact(Vector3 from)
    {
        var way = Maths.Normal(Maths.Flat(from - Transform.Position));
        return Transform.Position + Vector3.UnitY * Height + way * 0.3f;
    }

    private void Cry(IReadOnlyList<Sound>? cries)
    {
        if (cries is { Count: > 0 })
            Play(cries[Engine.Random.Next(cries.Count)], 1);
    }

    private void Play(Sound sound, float volume)
    {
        voice.Pitch = 0.94f + 0.12f * Engine.Random.NextSingle();
        voice.PlayOnce(sound, volume);
    }
}
