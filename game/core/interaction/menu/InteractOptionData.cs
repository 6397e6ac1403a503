using System.Numerics;

namespace Drelan.Kesh.Mission.CommonGameUI.InteractMenu;

/// <summary>
/// One thing that the player can do here. Whoever offers it keeps the record: only the same one withdraws it again.
/// </summary>
public sealed class InteractOptionData
{
    /// <summary>One of <see cref="Drelan.SelectiveStrings.InteractOptionName"/>.</summary>
    public string OptionName { get; set; } = "";

    /// <summary>Follows the translated text as it is, with its own spaces and brackets.</summary>
    public string AdditionalMessage { get => Told?.Invoke() ?? field; set; } = "";

    /// <summary>Gives the message whenever it is shown, so that its words go with the language.</summary>
    public Func<string>? Told { get; init; }

    /// <summary>An unavailable option is shown paler and does nothing.</summary>
    public bool IsAvailable { get; set; }

    /// <summary>It can't be done now because the player is at it: it keeps its place and its key.</summary>
    public bool IsUnderWay { get; init; }

    /// <summary>None for what can never be done.</summary>
    public Action<object[]?>? Callback { get; set; }

    public object[]? CallbackData { get; set; }

    public InteractionType InteractionType { get; set; }

    /// <summary>It stands behind all others. For what is always near, as a pet is, which would keep the first keys for good.</summary>
    public bool IsAside { get; set; }

    /// <summary>What offers it. All options of a thing stand together, and come back to where they were.</summary>
    public object? Thing { get; set; }

    /// <summary>Where in the world the thing is that it acts on, if it is one of many alike.</summary>
    public Vector3? Place { get; set; }

    /// <summary>None takes the icon of the option's kind.</summary>
    public Sprite? CustomIcon { get; set; }

    internal bool HasKey => IsAvailable || IsUnderWay;
}
