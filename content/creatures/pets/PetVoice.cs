using Drelan.Kesh.Content.Sounds;
using Drelan.Kesh.Global.Sound;

namespace Drelan.Kesh.Content.Creatures;

/// <summary>Plays the voice of a pet: when it is stroked, when it fears for its owner, and when it mourns him.</summary>
public sealed class PetVoice : Component
{
    /// <summary>Real seconds between two calls of a pet that goes on calling.</summary>
    private const float CallInterval = 2.6f;

    private AudioSource throat = null!;
    private Animator animator = null!;
    private double next;

    public bool IsDog { get; set; }

    protected override void OnCreated()
    {
        throat = SceneObject.Add<AudioSource>(made =>
            (made.Group, made.SpatialBlend, made.NearDistance, made.FarDistance) = (SoundManager.EffectGroup, 1, 2, 25));
        animator = SceneObject.Get<Animator>()!;
    }

    protected override void OnUpdate()
    {
        if (Engine.Clock.RealTime < next)
            return;
        var call = animator.CurrentState().Name switch
        {
            "Pet" or "Pickup" => IsDog ? PetSounds.Pant : PetSounds.Purr,
            "Crying" => IsDog ? PetSounds.Whine : PetSounds.Meow,
            "Aggressive" => IsDog ? PetSounds.Bark : PetSounds.Meow,
            _ => null,
        };
        if (call is null)
            return;
        next = Engine.Clock.RealTime + CallInterval;
        throat.Pitch = 0.95f + 0.1f * Engine.Random.NextSingle();
        throat.PlayOnce(call, 0.7f);
    }
}
