using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.Customization;

/// <summary>The tabs of the looks panel.</summary>
public enum CustomizationTab
{
    Emotions = 0,
    MustacheBeard = 1,
    Hair = 2,
    Eyebrows = 3,
    HairColor = 4,
    BeardColor = 5,
}

/// <summary>Controls the panel on which the player changes his look and puts emotes on his bar.</summary>
public interface ICustomizationUIController : IUIController, IPostResolved
{
    /// <summary>Opens the panel, or closes it if it is open.</summary>
    void OpenClose();

    /// <summary>Closes the panel and shows the game's screen again.</summary>
    void Close();

    /// <summary>Shows another tab, by its number in <see cref="CustomizationTab"/>.</summary>
    void OnTabSelected(int tabNum);

    CustomizationTab GetCurrentTab();

    /// <summary>Whether a tab has anything to show.</summary>
    bool HasAny(CustomizationTab tab);

    /// <summary>Puts the selected emote into a place of the bar.</summary>
    void AssignSocialAnim(int slotNum);

    /// <summary>Puts on the selected look.</summary>
    void ApplyCustomization();
}
