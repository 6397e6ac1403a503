using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Mission.Customization;

/// <summary>A look that a player can choose: a hair style, a beard, glasses or a paint.</summary>
public interface ICustomizationItem : ICustomizationBaseItem
{
    ModelSubmeshSlot GetSlot();

    /// <summary>The colour of a paint.</summary>
    Color GetColor();

    bool IsPaint();

    /// <summary>The part of the player's look that this item changes.</summary>
    CustomizationSlot GetCustomizationSlot();

    /// <summary>Whether new players can choose it before their first game.</summary>
    bool IsAvailableInFirstCustomization();
}

public enum CustomizationSlot
{
    None = 0,
    Hair = 1,
    Beard = 2,
    HairColor = 3,
    Glasses = 4,
    SkinColor = 5,
    BeardColor = 6,
}

public sealed record CustomizationItem([property: SelectiveString("CustomizationTypes")] string CustomizationName, ModelSubmeshSlot Slot)
    : ICustomizationItem
{
    /// <summary>Whether the item colours the slot instead of filling it.</summary>
    public bool Paint { get; init; }

    [ConditionalHide(nameof(Paint), hideInInspector: true, neededFieldValue: true)]
    public Color Color { get; init; } = Color.White;

    /// <summary>Translation key of the name.</summary>
    public string Title { get; init; } = "";

    /// <summary>Name of the icon.</summary>
    public string Icon { get; init; } = "";

    public bool AvailableInFirstCustomization { get; init; }

    public string GetName() => CustomizationName;

    public ModelSubmeshSlot GetSlot() => Slot;

    public Color GetColor() => Color;

    public bool IsPaint() => Paint;

    public string GetTitle() => Title;

    public string GetIcon() => Icon;

    public string GetDescription() => $"{Title}_INFO";

    public CustomizationSlot GetCustomizationSlot() => (Slot, Paint) switch
    {
        (ModelSubmeshSlot.Hair, false) => CustomizationSlot.Hair,
        (ModelSubmeshSlot.Hair, true) => CustomizationSlot.HairColor,
        (ModelSubmeshSlot.FaceVegetation, false) => CustomizationSlot.Beard,
        (ModelSubmeshSlot.FaceVegetation, true) => CustomizationSlot.BeardColor,
        (ModelSubmeshSlot.Glasses, _) => CustomizationSlot.Glasses,
        _ => CustomizationSlot.None,
    };

    public bool IsAvailableInFirstCustomization() => AvailableInFirstCustomization;
}

public sealed class CustomizationsDatabase(IEnumerable<CustomizationItem> entities) : Database<CustomizationItem>(entities);
