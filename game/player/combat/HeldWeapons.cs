using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.Pool;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.PlayerFight;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>The weapon and the shield in an avatar's hands, and the trails that the weapon draws in the air.</summary>
internal sealed class HeldWeapons(NetworkPlayer player) : ISubBean
{
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IPoolManager poolManager = null!;

    /// <summary>The trail of each attack of a combo, or null.</summary>
    private readonly SceneObject?[] trails = new SceneObject?[3];
    private PlayerWeapon? weapon;
    private PlayerWeapon? shield;
    private ClipSet? clips;

    /// <summary>The kind of the weapon in the right hand; null if there is none.</summary>
    public WeaponInfo? Weapon { get; private set; }

    /// <summary>The kind of the shield or of the arrows in the left hand; null if it is empty.</summary>
    public WeaponInfo? Shield { get; private set; }

    /// <summary>Replaces the weapon and the shield.</summary>
    /// <param name="tags">Tags of the new ones.</param>
    /// <param name="onHit">Called with each target that the weapon hits.</param>
    public PlayerWeapon? Replace(IReadOnlyList<string> tags, Action<Hittable>? onHit)
    {
        Return();
        if (tags.Count > 3)
            player.Engine.Log.Warning("More than 3 weapons equipped", player);
        foreach (var tag in tags)
        {
            if (databaseManager.FindInfo<WeaponInfo>(tag) is not { } info)
                continue;
            var taken = Take(info);
            if (info.GetSlotType() == EquipmentSlot.LeftHand)
            {
                (shield, Shield) = (taken, info);
                continue;
            }
            taken?.Init(onHit);
            (weapon, Weapon, clips) = (taken, info, info.Animations);
            RestoreClips();
            PlaceTrails(info);
        }
        return weapon;
    }

    /// <summary>Returns the weapon and the shield to the pool.</summary>
    public void Return()
    {
        poolManager?.ReturnToPool(weapon);
        poolManager?.ReturnToPool(shield);
        (weapon, shield, Weapon, Shield) = (null, null, null, null);
    }

    public void Place(SceneObject held, EquipmentSlot hand)
    {
        var clothes = player.PlayerClothes;
        PutAt(hand == EquipmentSlot.LeftHand ? clothes.LeftHand : clothes.RightHand, held);
        // An object from the pool may still be hidden or have another material: take over both from its holder.
        var body = player.SceneObject.Get<PuppetRenderer>()!;
        foreach (var renderer in held.AllBelow<MeshRenderer>(inactiveToo: true))
            (renderer.Material, renderer.Enabled, renderer.DissolvesAtEye) = (body.Material, body.Enabled, !player.IsMine);
    }

    /// <summary>Lets the weapon hit targets and draw its trail, or not.</summary>
    /// <param name="attack">Index of the attack in its combo.</param>
    public void SetActive(bool isActive, int attack)
    {
        if (!weapon.IsAlive())
            return;
        weapon.SetWeaponActive(isActive);
        trails[attack]?.SetActive(isActive);
    }

    /// <inheritdoc cref="AvatarCombat.Touch"/>
    public void Touch(Hittable target) => weapon?.Touch(target);

    public void ShowTrail(int attack) => trails[attack]?.SetActive(player.IsNoticed());

    public void HideTrails()
    {
        foreach (var trail in trails)
            trail?.SetActive(false);
    }

    /// <summary>Gives the animator the weapon's clips, except during an emote, gathering or sleep, which have clips of their own.</summary>
    public void RestoreClips()
    {
        var animator = player.Animator;
        if (animator.Clips != clips
            && !animator.IsFading()
            && !animator.GetBool(AvatarAnimation.Collect)
            && !animator.GetBool(AvatarAnimation.Sleep)
            && animator.CurrentState().Tag is not (AvatarAnimation.CollectTag or AvatarAnimation.EmoteState or AvatarAnimation.SleepTag))
            animator.FadeTo(clips, AvatarAnimation.ClipFade, restarts: false);
    }

    private PlayerWeapon? Take(WeaponInfo info)
    {
        if (!player.Engine.Templates.TryFind(info.Prefab, out var template))
            return null;
        var held = poolManager.GetFromPool(template);
        Place(held, info.GetSlotType());
        return held.Get<PlayerWeapon>();
    }

    private void PlaceTrails(WeaponInfo info)
    {
        string[] templates = [info.FirstAttackPS, info.SecondAttackPS, info.ThirdAttackPS];
        for (var i = 0; i < trails.Length; i++)
        {
            poolManager.ReturnToPool(trails[i]);
            trails[i] = player.Engine.Templates.TryFind(templates[i], out var template) ? poolManager.GetFromPool(template) : null;
            if (trails[i] is not { } trail)
                continue;
            PutAt(player.SceneObject, trail);
            trail.SetActive(false);
        }
    }

    private static void PutAt(SceneObject? parent, SceneObject placed)
    {
        placed.SetParent(parent, keepWorldPose: false);
        var transform = placed.Transform;
        (transform.LocalPosition, transform.LocalRotation, transform.LocalScale) = (default, Quaternion.Identity, Vector3.One);
    }
}
