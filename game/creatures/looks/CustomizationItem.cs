using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Mission.Customization;

/// <summary>A look that a player can choose: a hair style, a beard, glasses or a paint.</summary>
public interface ICustomizationItem : IInfo
{
    ModelSubmeshSlot GetSlot();

    /// <summary>For paints.</summary>
    Color GetColor();

    bool IsPaint();
}

public sealed record CustomizationItem(string CustomizationName, ModelSubmeshSlot Slot) : ICustomizationItem
{
    /// <summary>Colours the slot instead of filling it.</summary>
    public bool Paint { get; init; }

    public Color Color { get; init; } = Color.White;

    /// <summary>Text key of the name.</summary>
    public string Title { get; init; } = "";

    /// <summary>Name of the icon.</summary>
    public string Icon { get; init; } = "";

    public string GetName() => CustomizationName;

    public ModelSubmeshSlot GetSlot() => Slot;

    public Color GetColor() => Color;

    public bool IsPaint() => Paint;
}

public sealed class CustomizationsDatabase(IEnumerable<CustomizationItem> entities) : Database<CustomizationItem>(entities);
