using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.Customization;

/// <summary>What the looks panel shows, one kind at a time.</summary>
public enum CustomizationTab
{
    Emotions = 0,
    MustacheBeard = 1,
    Hair = 2,
    Eyebrows = 3,
    HairColor = 4,
    BeardColor = 5,
}

/// <summary>The panel on which the player changes his look, and gives emotes their places at hand.</summary>
public interface ICustomizationUIController : IUIController, IPostResolved
{
    /// <summary>Opens it, or closes it when it is open.</summary>
    void OpenClose();

    /// <summary>Closes it and shows the game again.</summary>
    void Close();

    /// <summary>Shows another kind.</summary>
    void OnTabSelected(int tabNum);

    CustomizationTab GetCurrentTab();

    /// <summary>Whether there is anything of that kind.</summary>
    bool HasAny(CustomizationTab tab);

    /// <summary>Gives the chosen emote a place at hand.</summary>
    void AssignSocialAnim(int slotNum);

    /// <summary>Puts on the chosen look.</summary>
    void ApplyCustomization();
}
