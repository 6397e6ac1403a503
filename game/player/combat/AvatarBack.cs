using System.Numerics;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.PlayerFight;

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>
/// Hangs what an avatar holds on his back while his hands do something else, as it would go through his body. Arrows always hang there.
/// </summary>
public sealed class AvatarBack : Component
{
    /// <summary>Seconds in which a thing gets from the hand to the back, or into the hand again.</summary>
    private const float MoveTime = 0.2f;

    // Where things hang, relative to the chest. Tools and arrows hang aslant, with the grip or the feathers behind a shoulder.
    private static readonly (Vector3 Place, Quaternion Turn) tool =
        (new(0.13f, 0.10f, -0.17f), Maths.Look(new(-0.42f, -0.9f, 0), new(0.9f, -0.42f, 0)));

    private static readonly (Vector3 Place, Quaternion Turn) arrows =
        (new(-0.10f, 0.05f, -0.17f), Maths.Look(new(0.42f, -0.9f, 0), new(0.9f, 0.42f, 0)));

    private static readonly (Vector3 Place, Quaternion Turn) shield = (new(0, -0.145f, -0.145f), Maths.Look(-Vector3.UnitX, Vector3.UnitY));

    private NetworkPlayer player = null!;
    private AvatarCombat combat = null!;
    private AvatarGathering gathering = null!;
    private Archery archery = null!;
    private float rightShare;
    private float leftShare;

    protected override void OnCreated()
    {
        (player, combat) = (SceneObject.Get<NetworkPlayer>()!, SceneObject.Get<AvatarCombat>()!);
        (gathering, archery) = (SceneObject.Get<AvatarGathering>()!, SceneObject.Get<Archery>()!);
    }

    protected override void OnLateUpdate()
    {
        var (animator, held, left) = (player.Animator, combat.RightHandItem, combat.LeftHandItem);
        var tag = animator.CurrentState().Tag;
        var isGesturing = (tag is AvatarAnimation.EmoteState or AvatarAnimation.SleepTag || player.PetCloseInteractActive)
            && animator.GetLayerWeight(AvatarAnimation.AttackLayer) < 0.01f;
        var works = tag == AvatarAnimation.CollectTag;
        var isShield = left is not null && !archery.Arrows.Contains(left.GetName());

        Hang(player.PlayerClothes.RightHand!, tool, isGesturing || works && gathering.Tool != held?.GetName(), ref rightShare);
        Hang(player.PlayerClothes.LeftHand!, isShield ? shield : arrows, isGesturing || works || !isShield || held is { Range: > 0 },
            ref leftShare);
        animator.GripsWithBothHands = !isShield || leftShare > 0;
    }

    private void Hang(SceneObject hand, (Vector3 Place, Quaternion Turn) place, bool hangs, ref float share)
    {
        share = Maths.MoveTowards(share, hangs ? 1 : 0, Engine.Clock.Delta / MoveTime);
        if (share == 0)
            return;
        var (skeleton, transform, moved) = (player.Animator.Skeleton, hand.Transform, Maths.SmoothStep(0, 1, share));
        var chest = skeleton.Turn(Bones.Chest);
        transform.LocalPosition =
            Vector3.Lerp(transform.LocalPosition, skeleton.Place(Bones.Chest) + Vector3.Transform(place.Place, chest), moved);
        transform.LocalRotation = Quaternion.Slerp(transform.LocalRotation, chest * place.Turn, moved);
    }
}
