using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.Gallery;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Mannequin;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.SocialAnims;

namespace Drelan.Kesh.Mission.Customization;

[Singleton]
[PostResolveDependency(typeof(IDatabaseManager), typeof(IInventoryManager))]
public sealed class CustomizationUIController : BaseUIController, ICustomizationUIController
{
    private const string Lock = "padlock";
    private const string Worn = "check-mark:leaf";

    [Inject] private readonly ISocialAnimsManager socialAnimsManager = null!;
    [Inject] private readonly ICustomizationView view = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly ICommonGameUIController commonGameUIController = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly IInventoryManager inventoryManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;

    private IReadOnlyList<SocialAnim> socialAnims = [];
    private IReadOnlyList<ICustomizationItem> customizationItems = [];
    private CustomizationTab currentTab;

    public void PostResolved()
    {
        socialAnims = databaseManager.GetAllInfoByType<SocialAnim>();
        customizationItems = databaseManager.GetAllInfoByType<ICustomizationItem>();
    }

    public void OpenClose()
    {
        if (view.IsActive())
        {
            Close();
            return;
        }
        commonGameUIController.CloseAllScreens();
        view.Open();
        OnTabSelected((int)CustomizationTab.Emotions);
    }

    public void Close()
    {
        if (!view.IsActive())
            return;
        view.Close();
        commonGameUIController.Open();
    }

    public void OnTabSelected(int tabNum)
    {
        currentTab = (CustomizationTab)tabNum;
        Show(null);
    }

    public CustomizationTab GetCurrentTab() => currentTab;

    public bool HasAny(CustomizationTab tab) => tab == CustomizationTab.Emotions || customizationItems.Any(look => IsOf(tab, look));

    public void AssignSocialAnim(int slotNum)
    {
        if (view.GetSelected() is { } anim)
            socialAnimsManager.AssignSocialAnim(anim, slotNum);
    }

    public void ApplyCustomization()
    {
        if (view.GetSelected() is not { } chosen)
            return;
        playerManager.ApplyCustomization(chosen);
        Show(chosen);
    }

    private void Show(string? selected)
    {
        var clothes = inventoryManager.GetEquippedItemNames();
        var current = Current();
        List<Exhibit> exhibits = currentTab == CustomizationTab.Emotions
            ? [.. socialAnims.Select(anim => Of(anim, socialAnimsManager.IsOwned(anim) ? null : Lock) with
            {
                Model = new PlayerPortraitModel(clothes, CameraPointType.Main) { Emote = anim.GetOverrideAnim() },
            })]
            : [.. customizationItems.Where(look => IsOf(currentTab, look)).Select(look => Of(
                look, look.GetName() == current ? Worn : playerManager.IsCustomizationUnlocked(look.GetName()) ? null : Lock) with
            {
                Model = new PlayerPortraitModel(clothes, CameraPointType.Head) { Look = look },
                Icon = look.IsPaint() ? look.GetIcon() : null,
                IconColor = look.IsPaint() ? look.GetColor() : Color.White,
            })];
        view.SetupSlots(currentTab, exhibits, selected ?? current ?? exhibits.FirstOrDefault()?.Id);
    }

    private Exhibit Of(ICustomizationBaseItem item, string? badge) =>
        new(item.GetName(), localizationManager.Translate(item.GetTitle()), localizationManager.TryTranslate(item.GetDescription(), ""))
        {
            Badge = badge,
        };

    private static bool IsOf(CustomizationTab tab, ICustomizationItem look) => (look.GetSlot(), look.IsPaint()) == tab switch
    {
        CustomizationTab.MustacheBeard => (ModelSubmeshSlot.FaceVegetation, false),
        CustomizationTab.Hair => (ModelSubmeshSlot.Hair, false),
        CustomizationTab.HairColor => (ModelSubmeshSlot.Hair, true),
        CustomizationTab.BeardColor => (ModelSubmeshSlot.FaceVegetation, true),
        _ => default,
    };

    /// <summary>The look of the current tab that the player wears, or null.</summary>
    private string? Current() => currentTab switch
    {
        CustomizationTab.MustacheBeard => playerManager.GetCustomizationInSlot(ModelSubmeshSlot.FaceVegetation),
        CustomizationTab.Hair => playerManager.GetCustomizationInSlot(ModelSubmeshSlot.Hair),
        CustomizationTab.HairColor => playerManager.GetHairColor(),
        CustomizationTab.BeardColor => FindBeardPaint(),
        _ => null,
    };

    /// <summary>
    /// Returns the beard paint that has the colour of the player's beard, or null. His record may name a hair paint instead: new players
    /// choose one for hair and beard.
    /// </summary>
    private string? FindBeardPaint()
    {
        var worn = databaseManager.FindInfo<ICustomizationItem>(playerManager.GetFaceVegetationColor())?.GetColor();
        return customizationItems.FirstOrDefault(look => IsOf(CustomizationTab.BeardColor, look) && look.GetColor() == worn)?.GetName();
    }
}
