using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Mission.Customization;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Menu.FirstCustomization;

/// <summary>The look that a new player puts together.</summary>
public interface IFirstCustomizationUiController : IUIController, IPostResolved
{
    /// <summary>Keeps the look for the first game.</summary>
    void SaveCurrentState();

    void ClearCurrentState();

    /// <summary>Does nothing.</summary>
    void ChangeCustomization(ModelSubmeshSlot slot, int positions);

    /// <summary>Goes that many choices on, round and round.</summary>
    void ChangeCustomization(CustomizationSlot slot, int positions);

    /// <summary>Counts from 1.</summary>
    int GetIndexCustomization(CustomizationSlot slot);

    void RotateMannequin(float multiplier);

    string GetCustomizationName(CustomizationSlot slot);

    /// <summary>The colours to choose from; none for what is no colour.</summary>
    IReadOnlyList<Color> GetColors(CustomizationSlot slot);
}
