using Drelan.Bindwell.Core;
using Drelan.Kesh.Common;

namespace Drelan.Kesh.Mission.Inventory;

/// <summary>Its panel is not made yet.</summary>
[Singleton]
public sealed class LootUIController : Component, ILootUIController, IAbsent
{
    public void Open(IList<LootItem> items) { }
}
