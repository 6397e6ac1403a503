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
    private Archery archery = null!;
    private (Vector3 Place, Quaternion Turn, float Share) right = (default, Quaternion.Identity, 0);
    private (Vector3 Place, Quaternion Turn, float Share) left = (default, Quaternion.Identity, 1);

    protected override void OnCreated()
    {
        (player, combat) = (SceneObject.Get<NetworkPlayer>()!, SceneObject.Get<AvatarCombat>()!);
        archery = SceneObject.Get<Archery>()!;
    }

    /// <summary>
    /// Puts the weapon back into the hand until the next frame is drawn. A blow has to hit as soon as the hand strikes, even if the weapon is
    /// still drawn on its way from the back.
    /// </summary>
    protected override void OnPhysicsStep()
    {
        var (skeleton, hand) = (player.Animator.Skeleton, player.PlayerClothes.RightHand!.Transform);
        (hand.LocalPosition, hand.LocalRotation) = (skeleton.Place(Bones.ItemR), skeleton.Turn(Bones.ItemR));
    }

    protected override void OnLateUpdate()
    {
        var (animator, weapon, other) = (player.Animator, combat.RightHandItem, combat.LeftHandItem);
        var tag = animator.CurrentState().Tag;
        var isGesturing = (tag is AvatarAnimation.EmoteState or AvatarAnimation.SleepTag || player.PetCloseInteractActive)
            && animator.CurrentState(AvatarAnimation.AttackLayer).Name == AvatarAnimation.RestState;
        var isShield = other is not null && !archery.Arrows.Contains(other.GetName());

        Hang(player.PlayerClothes.RightHand!, tool, isGesturing, ref right);
        // Players draw a bow with the left hand and hold a tool with both, but they take the shield into the left hand to block a blow.
        var needsLeftHand = isGesturing || tag == AvatarAnimation.CollectTag || weapon is { Range: > 0 };
        var blocks = animator.GetLayerWeight(AvatarAnimation.ShieldLayer) > 0.01f;
        Hang(player.PlayerClothes.LeftHand!, isShield ? shield : arrows, !isShield || needsLeftHand && !blocks, ref left);
        animator.LeftGrip = isShield ? left.Share : 1;
    }

    /// <summary>Draws what a hand holds there, on the back, or on its way between both.</summary>
    /// <param name="shown">Where it was in the last frame, relative to the chest, and its share of the way to the back.</param>
    private void Hang(
        SceneObject hand, (Vector3 Place, Quaternion Turn) back, bool hangs, ref (Vector3 Place, Quaternion Turn, float Share) shown)
    {
        var (skeleton, transform, before) = (player.Animator.Skeleton, hand.Transform, shown.Share);
        var (chest, turn) = (skeleton.Place(Bones.Chest), skeleton.Turn(Bones.Chest));
        var toChest = Quaternion.Conjugate(turn);
        var (place, rotation) =
            hangs ? back : (Vector3.Transform(transform.LocalPosition - chest, toChest), toChest * transform.LocalRotation);
        var share = Maths.MoveTowards(before, hangs ? 1 : 0, Engine.Clock.Delta / MoveTime);
        // It goes on from where it was. Between the hand and the back, the shorter way to turn changes while the hand moves.
        var step = share is 0 or 1 ? 1 : (share - before) / (hangs ? 1 - before : -before);
        shown = (Vector3.Lerp(shown.Place, place, step), Quaternion.Slerp(shown.Turn, rotation, step), share);
        if (share > 0)
            (transform.LocalPosition, transform.LocalRotation) = (chest + Vector3.Transform(shown.Place, turn), turn * shown.Turn);
    }
}
