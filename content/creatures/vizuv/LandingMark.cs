using Drelan.Kesh.Content.Effects;
using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Content.Sounds;
using Drelan.Kesh.Global.Sound;
using Drelan.Kesh.Mission.Projectiles;

namespace Drelan.Kesh.Content.Creatures;

/// <summary>Marks the place on the water where a projectile will land, as a warning.</summary>
public sealed class LandingMark : Component
{
    /// <summary>Radius of the mark in metres.</summary>
    public float Radius { get; set; }

    protected override void OnCreated() => SceneObject.Get<Projectile>()!.Launched += (target, seconds) =>
        Engine.Warn(target with { Y = LandShape.WaterLevel }, Radius, seconds);
}

/// <summary>Shows a splash of mud and water at the place of its object, plays the sound, and then removes the object.</summary>
public sealed class MudSplash : Component
{
    protected override void OnStart()
    {
        var place = Transform.Position with { Y = LandShape.WaterLevel + 0.03f };
        Engine.Burst(PondWater.MudBurst, place);
        Engine.Ripple(place, 4.5f, 1.2f, 2);
        var source = SceneObject.Add<AudioSource>(made =>
            (made.Group, made.SpatialBlend, made.NearDistance, made.FarDistance) = (SoundManager.EffectGroup, 1, 5, 70));
        source.PlayOnce(VizuvSounds.MudLands);
        After(VizuvSounds.MudLands.Length + 0.2f, () => SceneObject.Destroy());
    }
}
