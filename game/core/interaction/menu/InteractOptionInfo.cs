using Drelan.Kesh.Common.Database;

namespace Drelan.Kesh.Mission.CommonGameUI;

/// <summary>How an interaction option is displayed.</summary>
public interface IInteractOptionInfo : IInfo
{
    /// <summary>Returns the text key of the button's label.</summary>
    string GetMessage();

    Color GetActiveColor();

    Color GetInactiveColor();

    /// <summary>Whether the option may be offered to a player in the spirit world.</summary>
    bool IsAvailableInNav();
}

public sealed record InteractOptionInfo(
    [property: SelectiveString("InteractMenuOptions")] string InteractOptionName, string InteractOptionMessage, Sprite? OptionSprite)
    : IInteractOptionInfo
{
    public Color ActiveColor { get; init; } = Color.White;

    public Color InactiveColor { get; init; } = new(0.78f, 0.72f, 0.63f, 0.9f);

    public bool AvailableInNav { get; init; }

    public string GetName() => InteractOptionName;

    public string GetMessage() => InteractOptionMessage;

    public Color GetActiveColor() => ActiveColor;

    public Color GetInactiveColor() => InactiveColor;

    public bool IsAvailableInNav() => AvailableInNav;

    public Sprite? GetOptionSprite() => OptionSprite;
}

public sealed class InteractOptionsDatabase(IEnumerable<InteractOptionInfo> entities) : Database<InteractOptionInfo>(entities);
