using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.Kesh.Mission.Map;
using Drelan.Kesh.Mission.Quest.Track;

namespace Drelan.Kesh.Mission.CommonGameUI;

/// <summary>The elements of the game's screen.</summary>
public sealed class HudParts
{
    /// <summary>Everything that is hidden while another screen is open beside this one.</summary>
    public SceneObject Controls { get; set; } = null!;

    public ToolBarCustomization ToolBar { get; set; } = null!;

    public SceneObject InventoryButton { get; set; } = null!;

    public SceneObject CraftButton { get; set; } = null!;

    public SceneObject BuildButton { get; set; } = null!;

    public SceneObject QuestButton { get; set; } = null!;

    /// <summary>Shines while a reward waits in the journal.</summary>
    public SceneObject QuestGlow { get; set; } = null!;

    public SceneObject RewardButton { get; set; } = null!;

    public SceneObject EmoteButton { get; set; } = null!;

    public EmoteBar Emotes { get; set; } = null!;

    /// <summary>Explains all signs on the screen. Add words for new signs.</summary>
    public Legend Legend { get; set; } = null!;

    public WeaponBar Weapons { get; set; } = null!;

    public Label Gems { get; set; } = null!;

    public SceneObject CrossHair { get; set; } = null!;

    public SceneObject ResurrectButton { get; set; } = null!;

    /// <summary>Shown while the player's things lie in a tomb.</summary>
    public SceneObject TombAdvice { get; set; } = null!;

    /// <summary>Ends the player's walk through the spirit world.</summary>
    public SceneObject WakeUpButton { get; set; } = null!;

    public Label ReturnToBattle { get; set; } = null!;

    public IMiniMapView? MiniMap { get; set; }

    public SceneObject MapContainer { get; set; } = null!;

    public SelectingScroll? QuestTrack { get; set; }

    public SceneObject UpgradeBadge { get; set; } = null!;

    public Label UpgradeText { get; set; } = null!;

    public Image UpgradeIcon { get; set; } = null!;

    public StoryPanel Story { get; set; } = null!;

    public DefaultMark Mark { get; set; } = null!;

    /// <summary>Parent of all marks except the default one.</summary>
    public SceneObject MarksPlace { get; set; } = null!;

    /// <summary>The code with which friends can join.</summary>
    public Label GameId { get; set; } = null!;

    public SceneObject Debug { get; set; } = null!;

    public InteractMenuController InteractMenu { get; set; } = null!;
}
