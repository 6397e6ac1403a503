using Drelan.Kesh.Content.Effects;
using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Content.Puppets;
using Drelan.Kesh.Content.Sounds;
using Drelan.Kesh.Content.Story;
using Drelan.Kesh.Mission.Boss;
using Drelan.Kesh.Mission.PlayerFight;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Projectiles;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Creatures;

/// <summary>The templates of Vizuv, the lord of the pond, and of what he leaves on the water and in the air.</summary>
public static class VizuvTemplates
{
    public const string Mark = "Effects/VizuvMark";
    public const string Mud = "Effects/VizuvMud";
    public const string Splash = "Effects/VizuvSplash";

    /// <summary>Scale of the figure in the game: Vizuv is larger than his model.</summary>
    public const float Size = 1.7f;

    /// <summary>Distance in metres within which a lump of mud hits players.</summary>
    private const float MudRadius = 2.4f;

    [Template(BossName.Vizuv)]
    public static SceneObject Build(TemplateBuilder t)
    {
        var (anchor, hand) = (new SceneObject("Anchor"), new SceneObject("Left hand"));
        return t.Scaled(Size).OnLayer(GameLayers.Bosses)
            .With<NetworkObject>(shared => shared.IsOfHost = true)
            .With<CapsuleCollider>(solid => (solid.Radius, solid.Height, solid.Offset) = (0.55f, 2.1f, new(0, 1.06f, 0)))
            .With<Body>(body => (body.NeverTips, body.Mass) = (true, 600))
            .With<Animator>(animator =>
            {
                (animator.Graph, animator.InPhysicsSteps) = (VizuvClips.Graph, true);
                animator.Follow(Bones.ItemR, anchor);
                animator.Follow(Bones.ItemL, hand);
            })
            .With<Puppet>(puppet => puppet.Kind = People.Vizuv)
            .With<Hittable>()
            .With<FightLook>(look => (look.Height, look.Tufts) = (1.9f, PondWater.Splash))
            .With<FigureSounds>(sounds => sounds.Weight = 2)
            .With<BossHealth>()
            .With<VizuvEffects>(show => show.LeftHand = hand)
            .With<VizuvBehaviour>(he =>
                (he.BossName, he.ArrivalTime, he.MeleeRadius, he.TransitionTime, he.HeadHeight) = (BossName.Vizuv, 4.4f, 3, 4, 3.9f))
            .With<BossCasting>(skills =>
            {
                skills.ProjectilesPivot = hand;
                // The marks of Vizuv's skills lie on the water in which he stands.
                t.Child("Water", water => water.At(0, (VizuvPond.FloorDepth + 0.06f) / Size, 0).Kept(pivot => skills.EffectsPivot = pivot));
            })
            .With<BossMark>()
            .With<PlayerPoseStreamView>(pose =>
                (pose.TeleportEnabled, pose.SynchronizeVelocity, pose.InterpolationType) = (true, false, InterpolationType.Timeline))
            .With<AnimatorStream>()
            .Child(anchor)
            .Child(hand);
    }

    [Template(Mark)]
    public static SceneObject MakeMark(TemplateBuilder t) => t.With<GroundMarker>(mark =>
        (mark.Radius, mark.Fills, mark.Shape) = (VizuvPowers.ArmReach, VizuvSkills.Strike, GroundMarkerShape.HalfCircle));

    [Template(Mud)]
    public static SceneObject MakeMud(TemplateBuilder t) => t
        .With<Projectile>(mud =>
        {
            (mud.FlySpeed, mud.FlyHeight, mud.ShortestFlight) = (11, 4.2f, VizuvSkills.Strike);
            (mud.DamageRadius, mud.DamageMin, mud.DamageMax, mud.HitEffect) = (MudRadius, 24, 30, Splash);
        })
        .With<SphereCollider>(lump => (lump.IsTrigger, lump.Radius) = (true, 0.4f))
        .With<Body>(body => body.IsKinematic = true)
        .With<MeshRenderer>(lump => lump.Mesh = PondMeshes.Mud)
        .With<ParticleEmitter>(trail => trail.Kind = PondWater.MudTrail)
        .With<LandingMark>(mark => mark.Radius = MudRadius);

    [Template(Splash)]
    public static SceneObject MakeSplash(TemplateBuilder t) => t.With<MudSplash>();
}
