namespace Drelan.Kesh.Mission.Gallery;

/// <summary>The contents of a cell in a gallery. All texts are translated already.</summary>
/// <param name="Id">Id by which the exhibit is chosen.</param>
/// <param name="About">The text below the large picture.</param>
public sealed record Exhibit(string Id, string Name, string About = "")
{
    /// <summary>Provides the figure for the large picture. If there is no icon, the cell shows it as well.</summary>
    public IPortraitModel? Model { get; init; }

    /// <summary>Name of the icon for the cell. Without a figure, it is also shown large.</summary>
    public string? Icon { get; init; }

    public Color IconColor { get; init; } = Color.White;

    /// <summary>Name of the icon in the corner of the cell, such as a price, a lock or a mark for what is in use.</summary>
    public string? Badge { get; init; }

    public string BadgeText { get; init; } = "";
}
