using Drelan.Kesh.Common.Database;

namespace Drelan.Kesh.Mission.Customization;

/// <summary>A look or an emote, with its icon and texts for the screens.</summary>
public interface ICustomizationBaseItem : IInfo
{
    /// <summary>Name of the icon.</summary>
    string GetIcon();

    /// <summary>Translation key of the name.</summary>
    string GetTitle();

    /// <summary>Translation key of the description. There may be no text for it.</summary>
    string GetDescription();
}
