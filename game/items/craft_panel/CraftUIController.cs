using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common;

namespace Drelan.Kesh.Mission.Craft;

/// <summary>Its screens are not made yet.</summary>
[Singleton]
public sealed class CraftUIController : Component, ICraftUIController, IAbsent
{
    public void OpenCloseCraft(WorkbenchInstance? workbenchInstance) { }

    public void Close() { }

    public new bool IsActive() => false;

    public bool IsWorkbenchOpen() => false;

    public void UpdateWorkbenchCraftView(WorkbenchInstance instance) { }

    public string? GetWorkbenchGuid() => null;

    public string GetCurrentElementName() => "";

    public Vector2 GetCraftedUIPos() => default;
}
