using Drelan.Kesh.Common.Database;

namespace Drelan.Kesh.Mission.Customization;

/// <summary>What a player can wear or show, as screens name it.</summary>
public interface ICustomizationBaseItem : IInfo
{
    /// <summary>Name of the icon.</summary>
    string GetIcon();

    /// <summary>Text key of the name.</summary>
    string GetTitle();

    /// <summary>Text key; there may be no text.</summary>
    string GetDescription();
}
