using System.Numerics;
using Drelan.Kesh.Content.Effects;
using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Content.Puppets;
using Drelan.Kesh.Content.Sounds;
using Drelan.Kesh.Content.Story;
using Drelan.Kesh.Global.Sound;

namespace Drelan.Kesh.Content.Creatures;

/// <summary>
/// Shows the water and mud that Vizuv moves, and plays his voice. His animation clips call the methods, so that it happens on
/// every player's screen.
/// </summary>
public sealed class VizuvEffects : Component
{
    /// <summary>Seconds between two rings on the water while Vizuv is below the surface.</summary>
    private const float RingPeriod = 0.5f;

    /// <summary>Speed in metres a second below which Vizuv counts as standing still.</summary>
    private const float StandingSpeed = 0.4f;

    private const float EmergeRadius = 3;
    private const float EmergeWarning = 1.3f;

    private AudioSource voice = null!;
    private ParticleEmitter wake = null!;
    private Animator animator = null!;
    private SceneObject? lump;
    private Vector3 lastPlace;
    private float sinceRing;
    private bool isUnderWater;
    private bool hasMoved;

    public SceneObject LeftHand { get; set; } = null!;

    private Vector3 Surface => Transform.Position with { Y = LandShape.WaterLevel + 0.03f };

    protected override void OnCreated()
    {
        _ = GameSounds.Prepare([.. VizuvSounds.All, Melodies.Fight]);
        animator = SceneObject.Get<Animator>()!;
        voice = SceneObject.Add<AudioSource>(made =>
            (made.Group, made.SpatialBlend, made.NearDistance, made.FarDistance) = (SoundManager.EffectGroup, 1, 8, 120));
        var bow = new SceneObject("Wake");
        bow.Transform.LocalPosition = new(0, 0.1f, 0.9f);
        bow.SetParent(SceneObject, keepWorldPose: false);
        wake = bow.Add<ParticleEmitter>(made => (made.Kind, made.PlaysAtOnce) = (PondWater.Wake, false));
        animator.StateEntered += (_, state) => Enter(state.Name);
        animator.StateExited += (_, state) =>
        {
            if (state.Name != "Dash")
                return;
            wake.Stop();
            Engine.Ripple(Surface, 5, 1.4f, 2);
        };
    }

    protected override void OnUpdate()
    {
        var pace = Vector3.Distance(lastPlace, Transform.Position) / Math.Max(Engine.Clock.Delta, 0.001f);
        lastPlace = Transform.Position;
        if (!isUnderWater)
            return;
        sinceRing += Engine.Clock.Delta;
        if (sinceRing > RingPeriod)
        {
            sinceRing = 0;
            Engine.Ripple(Surface, 2.6f, 1.3f, 2);
        }
        // Rings on the water follow Vizuv to the place where he will come up. There the water boils as a warning before he appears.
        if (hasMoved && pace < StandingSpeed)
        {
            (isUnderWater, hasMoved) = (false, false);
            Engine.Warn(Surface, EmergeRadius, EmergeWarning);
            Engine.Burst(PondWater.Boil, Surface);
        }
        hasMoved |= pace > StandingSpeed;
    }

    private void Enter(string state)
    {
        // What Vizuv was doing is over, and so is its sound.
        if (state is "PhaseChange" or "Die")
            voice.Stop();
        if (state == "Dash")
        {
            wake.Play();
            // Quieter than his roar, which warns players of an attack.
            Say(VizuvSounds.Slide, 0.4f);
        }
        else if (state == "PhaseChange")
            Say(VizuvSounds.Dive);
        else if (state == "Emerge")
            Say(VizuvSounds.PhaseChange);
        else if (state == "Die")
            Say(VizuvSounds.Death);
        if (state != "Attack")
            Drop();
    }

    // The animation clips call the methods from here on.
    private void Boil()
    {
        Say(VizuvSounds.Emerge);
        Engine.Burst(PondWater.Boil, Surface);
        Engine.Ripple(Surface, 5, 2.4f, 3);
    }

    private void Burst()
    {
        // Vizuv dives into the pond head first, 3 m ahead of him, but comes out of it upright, right where he is.
        var place = Surface + (animator.CurrentState().Name == "PhaseChange" ? Transform.Forward * 3 : default);
        Engine.Burst(PondWater.Burst, place);
        Engine.Burst(PondWater.Spray, place);
        Engine.Ripple(place, 7, 1.8f, 3);
    }

    private void Fall()
    {
        Engine.Burst(PondWater.Spray, Surface);
        Engine.Ripple(Surface, 6, 1.2f, 2);
    }

    private void Roar() => Say(VizuvSounds.Roar);

    private void OnDivingStart() => (isUnderWater, hasMoved, sinceRing) = (true, false, 0);

    private void OnDivingEnd() => isUnderWater = false;

    private void Warn()
    {
        if (animator.Clips == VizuvSkills.Whirl)
            Say(VizuvSounds.Whirl);
        else if (animator.Clips != VizuvSkills.Throw)
            Say(VizuvSounds.Roar, 0.45f, 1.25f);
    }

    private void Scoop()
    {
        Say(VizuvSounds.ThrowMud);
        lump = new("Mud");
        lump.Transform.LocalPosition = new(0, -0.28f, 0);
        lump.SetParent(LeftHand, keepWorldPose: false);
        lump.Add<MeshRenderer>(shown => shown.Mesh = PondMeshes.Mud);
    }

    private void Swing()
    {
        Drop();
        if (animator.Clips == VizuvSkills.Whirl)
            Engine.Ripple(Surface, 6.5f, 1, 2);
    }

    private void Sink()
    {
        var place = Surface - Transform.Forward * 1.5f;
        Engine.Ripple(place, 5, 2.4f, 3);
        Engine.Burst(HitEffects.Souls with { Box = new(2, 0.1f, 2), Rate = 50 }, place);
    }

    private void Drop()
    {
        lump?.Destroy();
        lump = null;
    }

    private void Say(Sound sound, float volume = 1, float pitch = 1)
    {
        voice.Pitch = pitch;
        voice.PlayOnce(sound, volume);
    }
}
