/*
 * Runs the screen of one workbench or cooking place: choosing a recipe and amount, queueing a
 * batch or crafting at once, and showing the queue. SetWorkbenchInstance stores the id and ends in
 * OnSchemeSelected, which sets the slider's range and calls ShowAmount; that method redraws the
 * card, hindrance, buttons and price. Slider moves and the reply to a queued batch lead to
 * ShowAmount too. The fields currScheme, amount and guid carry the choice between these calls, and
 * OnUpdate refreshes the queue times while the screen is open.
 */
using System.Globalization;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.BackButton;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Mission.CommonGameUI.Announcements;
using Drelan.Kesh.Mission.Currencies;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.NPC;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.Craft;

/// <summary>The screen of a workbench or cooking place, with its recipes and its queue.</summary>
[Singleton]
public sealed class WorkbenchCraftView : BaseView, IBackButtonListener
{
    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly CraftUIController controller = null!;
    [Inject] private readonly ICraftManager craftManager = null!;
    [Inject] private readonly IWorkbenchCraftManager workbenchManager = null!;
    [Inject] private readonly ICurrenciesManager currenciesManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;
    [Inject] private readonly IAnnouncementsManager announcementsManager = null!;
    [Inject] private readonly INPCSkillManager skillManager = null!;

    private CraftQueuePanel queuePanel = null!;
    private string currScheme = "";
    private string guid = "";

    /// <summary>Id of the workbench for which the host has yet to agree to a batch, or null.</summary>
    private string? asked;
    /// <summary>
    /// Copy of the slider's value, written by ShowAmount and read when a button is clicked.
    /// </summary>
    private int amount = 1;

    public RecipeList Recipes { get; set; } = null!;

    public RecipeCard Card { get; set; } = null!;

    public IReadOnlyList<CraftQueueSlot> Queue { get; set; } = [];

    public Label Title { get; set; } = null!;

    /// <summary>Says into which box the cook puts finished dishes.</summary>
    public Label Into { get; set; } = null!;

    public Slider Amount { get; set; } = null!;

    public Label AmountText { get; set; } = null!;

    public Button CraftButton { get; set; } = null!;

    public Button InstantButton { get; set; } = null!;

    /// <summary>Says why the selected recipe can't be made.</summary>
    public Label Hindrance { get; set; } = null!;

    public Label Gems { get; set; } = null!;

    /// <summary>
    /// Looked up by id at each use rather than held, so it can turn null while the screen is open.
    /// </summary>
    private WorkbenchInstance? Workbench => workbenchManager.GetWorkbenchInstance(guid);

    public override void PostResolved()
    {
        base.PostResolved();
        context.InjectDependenciesTo(Card);
        Amount.WholeNumbers = true;
        Amount.Changed = value => ShowAmount((int)value);
        CraftButton.Clicked = Craft;
        InstantButton.Clicked = CraftAtOnce;
        // The panel gets a function, not a bench, because guid changes with the bench that is
        // opened.
        queuePanel = context.InjectDependenciesTo(new CraftQueuePanel(Queue, () => Workbench));
    }

    public override IUIController GetCurrentController() => controller;

    public override ViewType GetViewType() => ViewType.Content;

    public override void Open()
    {
        base.Open();
        // OnSchemeSelected resets the amount only for another recipe, so reopening on the same
        // recipe relies on this line.
        Amount.Value = 1;
    }

    public override void Close()
    {
        // Read before base.Close, so that closing a closed screen doesn't abandon the bench again.
        var wasOpen = IsOpened;
        base.Close();
        if (!wasOpen || Workbench is not { } left)
            return;
        workbenchManager.AbandonWorkbench(left);
        // The notice is only for a workbench with fewer than two interacting players and something
        // left to craft; a negative index means that there is nothing.
        if (!left.isCookingPlace && left.interactingPlayers.Count < 2 && left.GetFirstCraftableItemIdx() >= 0)
            announcementsManager.TellInTurn(localizationManager.Translate("BENCH_RESTS"));
    }

    public void BackButtonClicked(bool isSceneContext) => controller.Close();

    public void SetWorkbenchInstance(WorkbenchInstance workbench)
    {
        guid = workbench.guid;
        Title.Text = localizationManager.Translate(workbench.isCookingPlace ? "COOKING_PLACE" : "WORKBENCH");
        Into.Text = $"→ {localizationManager.Translate(BuildingType.BoxCook)}";
        ShowWhetherBoxed(workbench);
        queuePanel.Show(workbench);
        OnSchemeSelected(currScheme);
    }

    public void OnSchemeSelected(string schemeName)
    {
        var isAnother = schemeName != currScheme;
        // Set before the slider, since a change of its value leads to ShowAmount, which reads
        // currScheme.
        currScheme = schemeName;
        if (isAnother)
            Amount.Value = 1;
        Recipes.Select(schemeName);
        Gems.Text = currenciesManager.GetCurrencyAmount(CurrencyType.Gems).ToString(CultureInfo.InvariantCulture);
        queuePanel.ShowWhatCanChange();
        var scheme = craftManager.GetCraftSchemeByName(schemeName);
        Card.SceneObject.SetActive(scheme is not null);
        if (scheme is null)
            return;
        (Amount.Min, Amount.Max) = (1, Math.Max(1, controller.MostAtOnce(scheme)));
        // A result of 0 from MostAtOnce is raised to 1, which hides the slider; with 4, it runs
        // from 1 to 4.
        foreach (var part in (Component[])[Amount, AmountText])
            part.SceneObject.SetActive(Amount.Max > 1);
        // Called even if the slider didn't move, because parts, hindrance and price may differ for
        // the same amount.
        ShowAmount((int)Amount.Value);
    }

    protected override void OnUpdate()
    {
        if (!IsOpened || Workbench is not { } workbench)
            return;
        queuePanel.ShowTimes(workbench);
        ShowWhetherBoxed(workbench);
    }

    /// <summary>A friend may put up the cook's box, or take it down, while the player looks at her oven.</summary>
    private void ShowWhetherBoxed(WorkbenchInstance workbench) => Into.SceneObject.SetActive(workbench.isCookOven
        && skillManager.IsSpecialistActive(SpecialistNPCType.Cook)
        && skillManager.IsNPCBoxAvailable(SpecialistNPCType.Cook));

    private void ShowAmount(int value)
    {
        if (craftManager.GetCraftSchemeByName(currScheme) is not { } scheme)
            return;
        amount = value;
        Card.Show(scheme, amount);
        AmountText.Text = amount.ToString(CultureInfo.InvariantCulture);
        // Otherwise, a player who is far from his host could put a second dish on a fire.
        var isFireAsked = Workbench is { } workbench && workbench.guid == asked && controller.TakesOneDish(workbench);
        // A pending request outranks the controller's own reasons, but only at the bench that was
        // asked and if it takes one dish at a time. An empty key shows both buttons.
        var hindrance = isFireAsked ? "FIRE_BUSY" : controller.HindranceOf(scheme, Workbench);
        Hindrance.Text = hindrance.Length == 0 ? "" : localizationManager.Translate(hindrance);
        foreach (var button in (Button[])[CraftButton, InstantButton])
            button.SceneObject.SetActive(hindrance.Length == 0);
        CraftButton.Caption()!.Text = localizationManager.Fill("CRAFT x{0}", amount);
        var price = workbenchManager.GetInstaCraftCost(currScheme, 0);
        // The inner text is filled first and goes into the outer one: a price of 1 uses "{0} Gem",
        // a price of 5 "{0} Gems".
        InstantButton.Caption()!.Text = localizationManager.Fill(
            "CREATE AT ONCE {0}", localizationManager.Fill(price == 1 ? "{0} Gem" : "{0} Gems", price));
        InstantButton.Interactable = workbenchManager.IsInstaCraftAvailable(currScheme, 0);
    }

    private void Craft()
    {
        if (Workbench is { } workbench)
        {
            // Set before the request: if the reply came during the call, setting it afterwards
            // would leave the bench marked as waiting.
            asked = guid;
            workbenchManager.AddCraftToQueue(workbench, currScheme, amount, _ =>
            {
                asked = null;
                // Redraws with the amount chosen by now, which may differ from the amount
                // requested.
                ShowAmount(amount);
            });
        }
        // The button offers a single item now.
        if (amount > 1)
            CraftButton.NoteChange();
        // The batch size was passed already, so resetting the slider affects only the next batch.
        Amount.Value = 1;
    }

    private void CraftAtOnce()
    {
        if (Workbench is not { } workbench)
            return;
        workbenchManager.CraftInstantly(workbench, -1, currScheme, amount, 0);
        // Another click pays for a second item.
        InstantButton.NoteChange();
    }
}
