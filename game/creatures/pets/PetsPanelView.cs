/*
 * Fills the gallery with the pets each time the panel opens and chooses the first one. Each change
 * of choice runs ShowButton, which allows taking only a pet that isn't the current one. ApplyPet
 * hands the chosen id to the controller, and closing by any route goes through ClosePanel, which
 * brings the common game view back.
 */
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.Gallery;

namespace Drelan.Kesh.Mission.Pets;

/// <summary>The panel on which the player chooses a pet.</summary>
[Singleton]
public sealed class PetsPanelView : GalleryView, IPetsPanelView
{
    [Inject] private readonly IPetsUIController controller = null!;
    [Inject] private readonly ICommonGameView commonGameView = null!;

    public Button ApplyButton { get; set; } = null!;

    /// <summary>The camera for the previews. Each of them gets a copy.</summary>
    public Camera PreviewCamera { get; set; } = null!;

    public override IUIController GetCurrentController() => controller;

    public override void PostResolved()
    {
        base.PostResolved();
        ApplyButton.Clicked = ApplyPet;
        Gallery.Changed = _ => ShowButton();
    }

    public override void Open()
    {
        base.Open();
        var (pets, current) = (controller.GetPets(), controller.GetCurrentPet());
        Gallery.Show([.. pets.Select(pet => new Exhibit(
            pet.GetName(), LocalizationManager.Translate(pet.GetTitle()), LocalizationManager.Translate(pet.GetDescription()))
        {
            // A pet with a mannequin is shown as a model and one without as an icon, so an exhibit
            // never gets both.
            Model = pet.GetMannequin() is null ? null : new PetPortraitModel(pet, PreviewCamera),
            Icon = pet.GetMannequin() is null ? pet.GetIcon() : null, Badge = pet.GetName() == current ? "flat-paw-print:leaf" : null,
        })]);
        if (pets.Count > 0)
            SelectPet(pets[0].GetName());
    }

    public void SelectPet(string nameId) => Gallery.Choose(nameId);

    public void ApplyPet()
    {
        if (Gallery.Chosen is not { } chosen)
            return;
        // The panel closes before the pet is spawned, so it is gone even if no place is found and
        // the old pet stays.
        ClosePanel();
        controller.ApplyPet(chosen.Id);
    }

    public void ClosePanel()
    {
        // Without this check, a call on a closed panel would open the common game view.
        if (!IsOpened)
            return;
        Close();
        commonGameView.Open();
    }

    public override void BackButtonClicked(bool isSceneContext) => ClosePanel();

    private void ShowButton()
    {
        // With nothing chosen and no current pet, both sides are null and count as equal, so the
        // button is disabled.
        var isOut = Gallery.Chosen?.Id == controller.GetCurrentPet();
        ApplyButton.Interactable = !isOut;
        ApplyButton.Caption()!.Text = LocalizationManager.Translate(isOut ? "PET IS OUT" : "TAKE PET");
    }
}
