using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Mission.Gallery;
using Drelan.Kesh.Mission.SocialAnims;

namespace Drelan.Kesh.Mission.Customization;

/// <summary>The panel with looks and emotes. The player's own figure tries them on.</summary>
[Singleton]
public sealed class CustomizationView : GalleryView, ICustomizationView
{
    [Inject] private readonly ICustomizationUIController controller = null!;
    [Inject] private readonly ISocialAnimsManager socialAnimsManager = null!;

    private bool isFilling;

    public Button ApplyButton { get; set; } = null!;

    /// <summary>The panel with the places for emotes.</summary>
    public SceneObject AssignPanel { get; set; } = null!;

    public IReadOnlyList<ItemSlot> EmotionAssignSlots { get; set; } = [];

    /// <summary>Explains what the places are for.</summary>
    public Label AssignText { get; set; } = null!;

    public override IUIController GetCurrentController() => controller;

    public override void PostResolved()
    {
        base.PostResolved();
        ApplyButton.Clicked = controller.ApplyCustomization;
        Gallery.Changed = _ => ShowDeeds();
        foreach (var (index, kind) in Gallery.Kinds.Index())
            kind.Changed = isOn =>
            {
                if (isOn && !isFilling)
                    controller.OnTabSelected(index);
            };
        foreach (var (index, slot) in EmotionAssignSlots.Index())
            slot.SceneObject.Get<SlotWidget>()!.Clicked = () =>
            {
                controller.AssignSocialAnim(index);
                ShowDeeds();
            };
    }

    public void SetupSlots(CustomizationTab tab, IReadOnlyList<Exhibit> exhibits, string? selected)
    {
        isFilling = true;
        Gallery.Kinds[(int)tab].IsOn = true;
        isFilling = false;
        foreach (var (index, kind) in Gallery.Kinds.Index())
            kind.SceneObject.SetActive(controller.HasAny((CustomizationTab)index));
        Gallery.Show(exhibits);
        if (selected is not null)
            Gallery.Choose(selected);
    }

    public string? GetSelected() => Gallery.Chosen?.Id;

    public override void BackButtonClicked(bool isSceneContext) => controller.Close();

    private void ShowDeeds()
    {
        var isEmote = controller.GetCurrentTab() == CustomizationTab.Emotions;
        var isLocked = Gallery.Chosen?.Badge == "padlock";
        AssignPanel.SetActive(isEmote);
        ApplyButton.SceneObject.SetActive(!isEmote);
        if (!isEmote)
        {
            ApplyButton.Interactable = Gallery.Chosen?.Badge is null;
            ApplyButton.Caption()!.Text = LocalizationManager.Translate(
                isLocked ? "LOOK LOCKED" : Gallery.Chosen?.Badge is null ? "LOOK WEAR" : "LOOK WORN");
            return;
        }
        AssignText.Text = isLocked ? LocalizationManager.Translate("LOOK LOCKED")
            : LocalizationManager.Fill("EMOTE PLACES", GameKeys.Printed(GameKeys.Emotes, LocalizationManager));
        foreach (var (index, slot) in EmotionAssignSlots.Index())
        {
            var anim = socialAnimsManager.GetSelectedAnim(index);
            slot.Show(anim is null ? null : Icons.Get(anim.Icon));
            slot.IsChosen = anim is not null && anim.EmotionType == GetSelected();
            slot.SceneObject.Get<SlotWidget>()!.Interactable = !isLocked;
        }
    }
}
