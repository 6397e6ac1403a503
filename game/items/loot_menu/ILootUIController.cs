using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.Inventory;

/// <summary>The panel of all that lies nearby.</summary>
public interface ILootUIController : IBean
{
    void Open(IList<LootItem> items);
}
