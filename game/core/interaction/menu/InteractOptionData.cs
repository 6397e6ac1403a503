using System.Numerics;

namespace Drelan.Kesh.Mission.CommonGameUI.InteractMenu;

/// <summary>One option of the interaction menu. Keep the instance that was added: only the same one can be removed again.</summary>
public sealed class InteractOptionData
{
    /// <summary>One of <see cref="Drelan.SelectiveStrings.InteractOptionName"/>.</summary>
    public string OptionName { get; set; } = "";

    /// <summary>Text that is appended to the translated name without a space, so it has to bring its own.</summary>
    public string AdditionalMessage { get => Told?.Invoke() ?? field; set; } = "";

    /// <summary>Returns <see cref="AdditionalMessage"/> each time it is shown, so that the text follows the language.</summary>
    public Func<string>? Told { get; init; }

    /// <summary>Whether the player can choose this option now. If not, it is shown paler and does nothing.</summary>
    public bool IsAvailable { get; set; }

    /// <summary>
    /// Whether the option is unavailable only because the player is doing it right now. It keeps its place and its key then.
    /// </summary>
    public bool IsUnderWay { get; init; }

    /// <summary>Called when the player chooses the option. Null if that is never possible.</summary>
    public Action<object[]?>? Callback { get; set; }

    public object[]? CallbackData { get; set; }

    public InteractionType InteractionType { get; set; }

    /// <summary>
    /// Whether the option comes after all others. For things that are always near, such as a pet, which would otherwise keep the
    /// first keys.
    /// </summary>
    public bool ComesLast { get; set; }

    /// <summary>
    /// Whether the option is the first of those that come last, even while it is unavailable. The options of a pet would hide it otherwise.
    /// </summary>
    public bool ComesBeforePets { get; init; }

    /// <summary>
    /// The thing that offers this option. The options of a thing stay together, and get back their place when they return.
    /// </summary>
    public object? Thing { get; set; }

    /// <summary>
    /// World position of the thing that the option acts on. Its key is shown there, too. Null shows the key only in the menu.
    /// </summary>
    public Vector3? Place { get; set; }

    /// <summary>Icon of the option. Null uses the icon of its database entry.</summary>
    public Sprite? CustomIcon { get; set; }

    internal bool HasKey => IsAvailable || IsUnderWay;
}
