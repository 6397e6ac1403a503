using Drelan.Kesh.Mission.Customization;

namespace Drelan.Kesh.Menu.FirstCustomization;

/// <summary>The looks that new players can choose from, and the current choice for each part.</summary>
internal sealed class LookChoices
{
    private readonly Dictionary<CustomizationSlot, List<ICustomizationItem>> items = [];
    private readonly Dictionary<CustomizationSlot, int> indices = [];

    /// <summary>How many skin colours there are.</summary>
    public int SkinColors { get; set; }

    public int this[CustomizationSlot slot]
    {
        get => indices.GetValueOrDefault(slot);
        set => indices[slot] = value;
    }

    public void Offer(IEnumerable<ICustomizationItem> all)
    {
        foreach (var item in all)
            if (item.GetCustomizationSlot() != CustomizationSlot.None && item.IsAvailableInFirstCustomization())
            {
                if (!items.TryGetValue(item.GetCustomizationSlot(), out var list))
                    items.Add(item.GetCustomizationSlot(), list = []);
                list.Add(item);
            }
    }

    public IReadOnlyList<ICustomizationItem> Of(CustomizationSlot slot) => items.GetValueOrDefault(slot) ?? [];

    public ICustomizationItem? Chosen(CustomizationSlot slot) => Of(slot).ElementAtOrDefault(this[slot]);

    /// <summary>Chooses the item with this tag. False if it isn't offered.</summary>
    public bool Choose(CustomizationSlot slot, string tag)
    {
        var index = Of(slot).ToList().FindIndex(item => item.GetName() == tag);
        if (index < 0)
            return false;
        this[slot] = index;
        return true;
    }

    /// <summary>
    /// Moves the choice by this many places. After the last one, the first one follows. False if there is nothing to choose.
    /// </summary>
    public bool Move(CustomizationSlot slot, int positions)
    {
        var count = slot == CustomizationSlot.SkinColor ? SkinColors : Of(slot).Count;
        if (count == 0)
            return false;
        this[slot] = ((this[slot] + positions) % count + count) % count;
        return true;
    }
}
