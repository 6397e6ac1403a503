/*
 * Extends the turnable preview with a person's clothes, colours and emotes, which it hands on to a
 * clothes helper and an animator found below its own object. OnCreated finds both, and Init then
 * prepares them, so Init must not run before the component is created. Several of the clothing
 * methods do nothing until Init has set Inited.
 */
using System.Numerics;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Mission.Mannequin;

/// <summary>A preview of a person, who can be dressed like any avatar.</summary>
public sealed class PlayerMannequin : Mannequin
{
    private static readonly int emote = AnimatorGraph.Id("Emote");

    public PlayerClothesHelper ClothesHelper { get; private set; } = null!;

    public override void Init()
    {
        // Comes first because it fills MannequinTransform from the animator if none was set.
        // ResetRotation would otherwise find no transform and leave the figure as it stands.
        base.Init();
        ResetRotation();
        ClothesHelper.Init();
    }

    public void UndressClothes() => ClothesHelper.Undress();

    public void Dress(IEnumerable<string> clothesEquipment) => ClothesHelper.Dress(clothesEquipment);

    public void ResetRotation()
    {
        if (MannequinTransform is { } turned)
            turned.LocalRotation = Quaternion.Identity;
    }

    /// <summary>
    /// A call before Init is dropped, not stored, so the caller has to repeat it afterwards.
    /// </summary>
    public void ToggleClothes(string clothes, bool active)
    {
        if (Inited)
            ClothesHelper.ToggleClothes(clothes, active);
    }

    public void HideHat()
    {
        if (Inited)
            ClothesHelper.UndressBySlot(ModelSubmeshSlot.Hat);
    }

    public void ToggleCustomization(string customizationItem)
    {
        if (Inited)
            ClothesHelper.ToggleCustomization(customizationItem);
    }

    public void SetClothesVisible(bool value)
    {
        if (Inited)
            ClothesHelper.SetClothesVisible(value);
    }

    public void SetSkinColor(int colorIdx) => ClothesHelper.SetSkinColor(colorIdx);

    public void SetHairColor(string? paintId) => ClothesHelper.SetHairColor(paintId);

    public void SetFaceVegetationColor(string? paintId) => ClothesHelper.SetFaceVegetationColor(paintId);

    public void Emote(ClipSet? clips)
    {
        if (clips is null || MannequinAnimator is not { } animator)
            return;
        // The emote is played by swapping the animator's whole clip set and then firing one shared
        // trigger. The new clips stay in place afterwards, as SetIdleState doesn't put the old
        // ones back.
        animator.Clips = clips;
        animator.Rebind();
        animator.SetTrigger(emote);
    }

    public void SetIdleState()
    {
        MannequinAnimator?.ResetTrigger(emote);
        MannequinAnimator?.Rebind();
    }

    /// <summary>Frees the texture into which the preview's camera has drawn.</summary>
    public void ReleaseTexture() => MannequinCamera?.Target?.Dispose();

    protected override void OnCreated()
    {
        ClothesHelper = SceneObject.GetBelow<PlayerClothesHelper>(inactiveToo: true)!;
        // Keeps an animator that was assigned beforehand and searches for one otherwise, even
        // among inactive objects.
        MannequinAnimator ??= SceneObject.GetBelow<Animator>(inactiveToo: true);
    }
}
