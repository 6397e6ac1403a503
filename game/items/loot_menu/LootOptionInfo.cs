using Drelan.Kesh.Common.Database;

namespace Drelan.Kesh.Mission.Inventory;

/// <summary>The appearance of one kind of option.</summary>
/// <param name="LootOptionName">One of <see cref="SelectiveStrings.LootOptionName"/>.</param>
/// <param name="LootOptionMessage">Text key, with a placeholder for the name of the item.</param>
/// <param name="ItemSprite">Name of the icon.</param>
public sealed record LootOptionInfo([property: SelectiveString("LootMenuOptions")] string LootOptionName, string LootOptionMessage,
    string ItemSprite) : IInfo
{
    public Color ActiveColor { get; init; } = Color.White;

    public Color InactiveColor { get; init; } = new(0.78f, 0.72f, 0.63f, 0.9f);

    public string GetName() => LootOptionName;
}

public sealed class LootOptionsDatabase(IEnumerable<LootOptionInfo> entities) : Database<LootOptionInfo>(entities);
