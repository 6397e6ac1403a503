/*
 * Runs the hand-crafting screen: it shows the selected recipe and turns a click on the button into
 * one timed craft. StartCrafting notes the recipe in making and starts timeLeft, OnUpdate counts
 * it down, and at zero the controller is asked to make the item. OnSchemeSelected fills the card
 * and decides between button and hindrance, while ShowCrafting keeps the lock, bar and button in
 * step with timeLeft. PostResolved has to run first, since it injects the card and wires the
 * button.
 */
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.BackButton;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Mission.Inventory;

namespace Drelan.Kesh.Mission.Craft;

/// <summary>The screen for crafting by hand. A craft takes a moment, in which the player can't do anything else.</summary>
[Singleton]
public sealed class CraftView : BaseView, IBackButtonListener
{
    /// <summary>Duration of a craft in seconds.</summary>
    private const float CraftTime = 1;

    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly CraftUIController controller = null!;
    [Inject] private readonly ICraftManager craftManager = null!;
    [Inject] private readonly IInventoryManager inventoryManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;
    [Inject] private readonly IPanelSwitcherToolBar toolBar = null!;

    /// <summary>
    /// Seconds left of the running craft; 0 means that none runs.
    /// </summary>
    private float timeLeft;
    /// <summary>
    /// Tag of the recipe being made. It is kept after the craft, so that OnSchemeSelected can tell
    /// a refresh of that recipe from a move to another.
    /// </summary>
    private string making = "";

    public RecipeList Recipes { get; set; } = null!;

    public RecipeCard Card { get; set; } = null!;

    public Button CraftButton { get; set; } = null!;

    /// <summary>Fills while an item is being crafted.</summary>
    public ValueBar Progress { get; set; } = null!;

    /// <summary>Says why the selected recipe can't be made.</summary>
    public Label Hindrance { get; set; } = null!;

    /// <summary>Says what was just made, and how many of it the player has now.</summary>
    public Label Made { get; set; } = null!;

    /// <summary>Blocks the pointer while an item is being crafted.</summary>
    public SceneObject LockPanel { get; set; } = null!;

    private bool IsCrafting => timeLeft > 0;

    public override void PostResolved()
    {
        base.PostResolved();
        context.InjectDependenciesTo(Card);
        CraftButton.Clicked = StartCrafting;
    }

    public override IUIController GetCurrentController() => controller;

    public override ViewType GetViewType() => ViewType.Content;

    public override void Open()
    {
        base.Open();
        toolBar.ShowToolBar(ToolBarCategory.Craft);
        Made.Text = "";
        // Close zeroes the timer without touching the widgets, so the lock, bar and button are
        // reset here.
        ShowCrafting(0);
    }

    public override void Close()
    {
        base.Close();
        // Stops the countdown, so a craft that was cut short never reaches controller.Craft.
        timeLeft = 0;
        toolBar.Close();
    }

    public void BackButtonClicked(bool isSceneContext)
    {
        if (!IsCrafting)
            controller.Close();
    }

    public void OnSchemeSelected(string schemeName)
    {
        if (schemeName != making)
            Made.Text = "";
        Recipes.Select(schemeName);
        var scheme = craftManager.GetCraftSchemeByName(schemeName);
        Card.SceneObject.SetActive(scheme is not null);
        if (scheme is null)
            return;
        Card.Show(scheme, 1);
        // The first obstacle wins: a locked recipe reports RECIPE_LOCKED even when parts are
        // missing and the inventory is full too. An empty key means that the recipe can be made.
        var hindrance = !craftManager.IsSchemeUnlocked(schemeName) ? "RECIPE_LOCKED"
            : !craftManager.HasResourceForCraft(scheme) ? "NOT_ENOUGH_RESOURCES_SHORT"
            : inventoryManager.IsInventoryFull() ? "InventoryFull"
            : "";
        CraftButton.SceneObject.SetActive(hindrance.Length == 0);
        Hindrance.Text = hindrance.Length == 0 ? "" : localizationManager.Translate(hindrance);
    }

    protected override void OnUpdate()
    {
        if (!IsCrafting)
            return;
        timeLeft -= Engine.Clock.UnscaledDelta;
        // The clamp keeps the last frame from overshooting: with 0.01 s left and a frame of 0.02
        // s, the bar gets 1 - 0 / 1 = 1, not 1.01.
        ShowCrafting(Math.Max(0, timeLeft));
        if (IsCrafting)
            return;
        toolBar.ShowToolBar(ToolBarCategory.Craft);
        // Uses making, not the selection, which may have moved on. The message appears only if the
        // craft succeeded and that recipe is still selected.
        if (controller.Craft(making) && controller.GetCurrentElementName() == making)
            TellMade(craftManager.GetCraftSchemeByName(making)!.GetCraftResult());
    }

    private void TellMade(CraftResultInfo result) => Made.Text =
        localizationManager.Fill("MADE", result.OutAmount, inventoryManager.GetItemInventoryCount(result.Item));

    private void StartCrafting()
    {
        if (IsCrafting)
            return;
        // The player may select another recipe with the arrow keys meanwhile.
        making = controller.GetCurrentElementName();
        Made.Text = "";
        ShowCrafting(CraftTime);
        toolBar.ShowToolBar(ToolBarCategory.LockButtons);
    }

    private void ShowCrafting(float left)
    {
        timeLeft = left;
        LockPanel.SetActive(IsCrafting);
        Progress.SceneObject.SetActive(IsCrafting);
        Progress.Value = 1 - left / CraftTime;
        CraftButton.Interactable = !IsCrafting;
        CraftButton.Caption()!.Text = localizationManager.Translate(IsCrafting ? "Creating..." : "Create");
    }
}
