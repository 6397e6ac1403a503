using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Mission.Customization;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Menu.FirstCustomization;

/// <summary>Controls the screen on which a new player puts his look together.</summary>
public interface IFirstCustomizationUiController : IUIController, IPostResolved
{
    /// <summary>Saves the look for the first game, and the player's name.</summary>
    void SaveCurrentState();

    void ClearCurrentState();

    /// <summary>Does nothing.</summary>
    void ChangeCustomization(ModelSubmeshSlot slot, int positions);

    /// <summary>Moves the choice by this many places. After the last one, the first one follows.</summary>
    void ChangeCustomization(CustomizationSlot slot, int positions);

    /// <summary>Number of the current choice, from 1.</summary>
    int GetIndexCustomization(CustomizationSlot slot);

    void RotateMannequin(float multiplier);

    string GetCustomizationName(CustomizationSlot slot);

    /// <summary>The colours to choose from. Empty for a part of the look without colours.</summary>
    IReadOnlyList<Color> GetColors(CustomizationSlot slot);
}
