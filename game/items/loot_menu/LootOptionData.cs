using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.Inventory;

/// <summary>An option in the menu of items that the player can pick up.</summary>
public sealed class LootOptionData
{
    /// <summary>Id of the stack that the option is for, or null.</summary>
    public string? LootId { get; set; }

    /// <summary>One of <see cref="LootOptionName"/>.</summary>
    public string OptionName { get; set; } = LootOptionName.Pickup;

    /// <summary>Inserted into the translated text without being translated itself.</summary>
    public string AdditionalMessage { get => Told?.Invoke() ?? field; set; } = "";

    /// <summary>
    /// Returns the message each time that the option is shown, so that it follows the language. Replaces <see cref="AdditionalMessage"/>.
    /// </summary>
    public Func<string>? Told { get; init; }

    public bool IsAvailable { get; set; } = true;

    /// <summary>Distance to the player in metres. The nearest options come first.</summary>
    public float PlayerDistance { get; set; }

    public Action<object[]?>? Callback { get; set; }

    public object[]? CallbackData { get; set; }

    /// <summary>Name of the icon; null for the icon of the option's kind.</summary>
    public string? Icon { get; set; }

    public Color RarityColor { get; set; } = Color.White;
}
