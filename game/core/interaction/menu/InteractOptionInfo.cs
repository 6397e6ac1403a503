using Drelan.Kesh.Common.Database;

namespace Drelan.Kesh.Mission.CommonGameUI;

/// <summary>How an option shows itself.</summary>
public interface IInteractOptionInfo : IInfo
{
    /// <summary>Text key of the button's text.</summary>
    string GetMessage();

    Color GetActiveColor();

    Color GetInactiveColor();

    /// <summary>Whether it may be shown to a player in the spirit world.</summary>
    bool IsAvailableInNav();
}

public sealed record InteractOptionInfo(string InteractOptionName, string InteractOptionMessage, Sprite? OptionSprite) : IInteractOptionInfo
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
