using Drelan.Kesh.Content.Effects;
using Drelan.Kesh.Content.Items;
using Drelan.Kesh.Content.Puppets;
using Drelan.Kesh.Content.Sounds;
using Drelan.Kesh.Mission.PlayerFight;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Player;

/// <summary>The template of every player's avatar.</summary>
public static class PlayerTemplate
{
    [Template("Player")]
    public static SceneObject Build(TemplateBuilder t)
    {
        SceneObject pivot = null!;
        return t
            .Tagged(ObjectTags.Player)
            .With<NetworkObject>()
            .With<CapsuleCollider>(capsule => (capsule.Radius, capsule.Height, capsule.Offset) = (0.28f, 1.8f, new(0, 0.92f, 0)))
            .With<Body>(body =>
                (body.NeverTips, body.PassesThroughOthers, body.Mass, body.Friction, body.UseGravity) = (true, true, 70, 0, false))
            .Figure(out _)
            .With<FeetOnGround>(feet => (feet.TellsAir, feet.Mask) = (false, t.Built.Engine.Layers.Mask([.. GameLayers.Ground])))
            .With<FigureSounds>()
            .With<WorkChips>()
            .With<FightLook>(look => look.Flash = FigureLook.Red)
            .With<PlayerHealth>()
            .With<PlayerStamina>()
            .With<PlayerPoseStreamView>(pose => (pose.TeleportEnabled, pose.InterpolationType) = (true, InterpolationType.Timeline))
            .With<AnimatorStream>(stream => stream.MotionParameters = ["Forward", "Dash", "InAir"])
            .With<PlayerCollision>()
            .With<AvatarLife>()
            .With<AvatarSleep>(sleep => (sleep.SleepClipsT1, sleep.SleepClipsT2) = (HumanClips.SleepOnBack, HumanClips.SleepOnSide))
            .With<AvatarGestures>()
            .With<AvatarLooks>()
            .With<AvatarGathering>()
            .With<AvatarCombat>()
            .With<AvatarDefence>()
            .With<Archery>(archery =>
                (archery.Arrow, archery.Arrows) = (HeldThings.Arrow, [WeaponType.FlintArrows, WeaponType.WoodenArrows]))
            .With<AvatarBack>()
            .Child("Pet's place", place => place.At(0, 0, 0.62f).Turned(90).Kept(built => pivot = built))
            .With<NetworkPlayer>(player => player.PetInteractPivot = pivot)
            // The cameras of cut scenes leave out this layer.
            .Child("Nickname", label => label.At(0, 2.05f, 0).OnLayer(Layers.Interface).With<WorldText>().With<NameTag>());
    }

    /// <summary>Adds a figure that can be dressed, with hands that hold things. Avatars, previews and sleeping players use it.</summary>
    public static ObjectBuilder Figure(this ObjectBuilder builder, out (SceneObject Right, SceneObject Left) hands)
    {
        var (right, left) = hands = (new SceneObject("Right hand"), new SceneObject("Left hand"));
        return builder
            .With<Animator>(animator =>
            {
                animator.Graph = HumanGraph.All;
                animator.Follow(Bones.ItemR, right);
                animator.Follow(Bones.ItemL, left);
            })
            .With<Puppet>(puppet => puppet.Kind = People.Player)
            .With<PlayerClothesHelper>(clothes =>
                (clothes.Wardrobe, clothes.RightHand, clothes.LeftHand) = (PlayerWardrobe.All, right, left))
            .Child(right)
            .Child(left);
    }
}
