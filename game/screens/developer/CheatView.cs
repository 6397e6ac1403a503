/*
 * Shows the developer's panel and changes its texts, checkmarks and buttons, which are held in
 * CheatParts. The controller pushes state in through the setters; the view itself asks the
 * controller only on opening, for the item names and the character who is searched for. A
 * specialist's button moves between three captions: "find", "searching" and "teleport to".
 * NPCSearchStarted sets the first two for all buttons together, and SetFound sets the last for a
 * single one.
 */
using System.Globalization;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.BackButton;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Mission.Items;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.Cheats;

/// <summary>The developer's panel. Its buttons call the controller themselves.</summary>
[Singleton]
public sealed class CheatView : BaseView, ICheatView, IBackButtonListener
{
    [Inject] private readonly ICheatController controller = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;

    /// <summary>
    /// Must be assigned before the view is opened or a setter is called, as none of them checks for
    /// null.
    /// </summary>
    public CheatParts Parts { get; set; } = null!;

    public override IUIController GetCurrentController() => controller;

    public override ViewType GetViewType() => ViewType.PopUp;

    public override void Open()
    {
        base.Open();
        // The cells are built only while there are none, so opening the panel again reuses them.
        // The names come from the database's own items, so the lookup of each icon relies on
        // finding its item.
        if (Parts.Items.Children.Count == 0)
            foreach (var item in controller.GetAllItemsNames())
                Parts.MakeItem(Parts.Items, item, Icons.Get(databaseManager.GetInfo<IItemInfo>(item)!.GetIcon()));
        // Shows a search that began while the panel was closed. With null the captions stay as
        // they are.
        NPCSearchStarted(controller.GetNeededNPCType());
    }

    public void SetGameID(string text) => Parts.GameId.Text = text;

    /// <summary>
    /// Only shows or hides the mark. The setting itself belongs to the controller.
    /// </summary>
    public void SetSpeedCheckmark(bool value) => Parts.Speed.SetActive(value);

    public void SetHPCheckmark(bool value) => Parts.Hp.SetActive(value);

    public void SetStaminaCheckmark(bool value) => Parts.Stamina.SetActive(value);

    public void SetBuildFreeCheckmark(bool value) => Parts.BuildFree.SetActive(value);

    public void SetCraftFreeCheckmark(bool value) => Parts.CraftFree.SetActive(value);

    public void SetSaveToPrefsCheckmark(bool value) => Parts.SaveToPrefs.SetActive(value);

    public void SetFpsCheckmark(bool value) => Parts.Fps.SetActive(value);

    public void SetTeleportXZ(float x, float z)
    {
        // The same culture as in the controller's TeleportTo, so the text can be read back: 12.5
        // is always written with a point.
        Parts.TeleportX.Text = x.ToString(CultureInfo.InvariantCulture);
        Parts.TeleportZ.Text = z.ToString(CultureInfo.InvariantCulture);
    }

    public void SetForesterFound(bool found, bool updateLabelText) => SetFound(SpecialistNPCType.Woodman, found, updateLabelText);

    public void SetCookFound(bool found, bool updateLabelText) => SetFound(SpecialistNPCType.Cook, found, updateLabelText);

    public void SetHunterFound(bool found, bool updateLabelText) => SetFound(SpecialistNPCType.Hunter, found, updateLabelText);

    public void NPCSearchStarted(string? npcType)
    {
        // Null means that nobody is searched for. A type without a button is ignored too, or the
        // loop would reset all captions for it.
        if (npcType is null || !Parts.Find.ContainsKey(npcType))
            return;
        foreach (var (type, (button, name)) in Parts.Find)
        {
            // One search is shown at a time: when the cook's begins, the cook's button is locked
            // and the hunter's goes back to "find". This also overwrites "teleport to" captions,
            // which the controller's next refresh sets again.
            button.Interactable = type != npcType;
            button.Caption()!.Text = type == npcType ? $"searching {name}..." : $"find {name}";
        }
    }

    /// <summary>
    /// The buttons offer the way out of the present mode: online one can go offline or change the
    /// room, offline one can go online. If both are false, all three are hidden.
    /// </summary>
    public void SetModeButtons(bool hasOnline, bool hasOffline)
    {
        Parts.Offline.SetActive(hasOnline);
        Parts.OnlineWithChange.SetActive(hasOnline);
        Parts.Online.SetActive(hasOffline);
    }

    public void BackButtonClicked(bool isSceneContext) => Close();

    private void SetFound(string type, bool found, bool updateLabelText)
    {
        // Throws if the type has no button, so Find needs an entry for each of the three
        // specialists.
        var (button, name) = Parts.Find[type];
        if (updateLabelText)
            button.Caption()!.Text = found ? $"teleport to {name}" : $"find {name}";
        // Unlocks the button that NPCSearchStarted locked. If not found, it is left alone, since a
        // search may still be running.
        if (found)
            button.Interactable = true;
    }
}

/// <summary>The elements of the developer's panel that change.</summary>
public sealed class CheatParts
{
    public Label GameId { get; set; } = null!;

    public SceneObject Speed { get; set; } = null!;

    public SceneObject Hp { get; set; } = null!;

    public SceneObject Stamina { get; set; } = null!;

    public SceneObject BuildFree { get; set; } = null!;

    public SceneObject CraftFree { get; set; } = null!;

    public SceneObject Fps { get; set; } = null!;

    public SceneObject SaveToPrefs { get; set; } = null!;

    public InputField TeleportX { get; set; } = null!;

    public InputField TeleportZ { get; set; } = null!;

    /// <summary>
    /// Visible only with the offline status; the next two only with the online status.
    /// </summary>
    public SceneObject Online { get; set; } = null!;

    public SceneObject Offline { get; set; } = null!;

    public SceneObject OnlineWithChange { get; set; } = null!;

    /// <summary>The buttons that search for specialists, with the names for their captions.</summary>
    public Dictionary<string, (Button Button, string Name)> Find { get; } = [];

    /// <summary>Parent of the items' cells. It is filled when the panel first opens.</summary>
    public SceneObject Items { get; set; } = null!;

    /// <summary>Adds a cell for the item with this tag.</summary>
    public Action<SceneObject, string, Sprite> MakeItem { get; set; } = null!;
}
