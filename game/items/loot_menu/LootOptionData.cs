using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.Inventory;

/// <summary>One button of the list of what lies nearby.</summary>
public sealed class LootOptionData
{
    /// <summary>The stack it is about, if any.</summary>
    public string? LootId { get; set; }

    /// <summary>One of <see cref="LootOptionName"/>.</summary>
    public string OptionName { get; set; } = LootOptionName.Pickup;

    /// <summary>Takes the place in the translated text as it is.</summary>
    public string AdditionalMessage { get => Told?.Invoke() ?? field; set; } = "";

    /// <summary>Gives the message whenever it is shown, so that its words go with the language.</summary>
    public Func<string>? Told { get; init; }

    public bool IsAvailable { get; set; } = true;

    /// <summary>Metres. The nearest come first.</summary>
    public float PlayerDistance { get; set; }

    public Action<object[]?>? Callback { get; set; }

    public object[]? CallbackData { get; set; }

    /// <summary>Name of an icon; none takes that of the option's kind.</summary>
    public string? Icon { get; set; }

    public Color RarityColor { get; set; } = Color.White;
}
