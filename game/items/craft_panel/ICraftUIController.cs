using System.Numerics;
using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.Craft;

/// <summary>The screens for crafting by hand and at workbenches.</summary>
public interface ICraftUIController : IBean
{
    /// <summary>Opens the screen of a workbench, or the one for crafting by hand if null. Closes the screen when it is open.</summary>
    void OpenCloseCraft(WorkbenchInstance? workbenchInstance);

    void Close();

    /// <summary>Whether the screen for crafting by hand is open.</summary>
    bool IsActive();

    /// <summary>Whether the screen of a workbench is open.</summary>
    bool IsWorkbenchOpen();

    /// <summary>Updates the screen of the workbench, if it is open.</summary>
    void UpdateWorkbenchCraftView(WorkbenchInstance instance);

    /// <summary>Id of the workbench whose screen was opened last; null after crafting by hand.</summary>
    string? GetWorkbenchGuid();

    /// <summary>The recipes on the screen for crafting by hand.</summary>
    IReadOnlyList<CraftUISlot> GetCraftSlots();

    /// <summary>Tag of the selected recipe.</summary>
    string GetCurrentElementName();

    /// <summary>Where the icons of crafted items start to fly, in screen pixels.</summary>
    Vector2 GetCraftedUIPos();
}
