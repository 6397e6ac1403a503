using System.Numerics;
using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.Craft;

/// <summary>The screens on which the player crafts, by hand and at workbenches.</summary>
public interface ICraftUIController : IBean
{
    /// <summary>Opens the screen of the workbench, or the one for crafting by hand; closes it when it is open.</summary>
    void OpenCloseCraft(WorkbenchInstance? workbenchInstance);

    void Close();

    /// <summary>The screen for crafting by hand is open.</summary>
    bool IsActive();

    /// <summary>The screen of a workbench is open.</summary>
    bool IsWorkbenchOpen();

    /// <summary>Shows the workbench again, if its screen is open.</summary>
    void UpdateWorkbenchCraftView(WorkbenchInstance instance);

    /// <summary>The workbench whose screen was opened last; none for crafting by hand.</summary>
    string? GetWorkbenchGuid();

    /// <summary>The recipes that can be chosen by hand.</summary>
    IReadOnlyList<CraftUISlot> GetCraftSlots();

    /// <summary>Tag of the selected recipe.</summary>
    string GetCurrentElementName();

    /// <summary>Where crafted things start to fly, in screen pixels.</summary>
    Vector2 GetCraftedUIPos();
}
