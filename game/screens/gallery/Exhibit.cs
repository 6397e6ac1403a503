namespace Drelan.Kesh.Mission.Gallery;

/// <summary>One cell of a gallery. All its texts are translated already.</summary>
/// <param name="Id">By which it is chosen.</param>
/// <param name="About">Below the large picture.</param>
public sealed record Exhibit(string Id, string Name, string About = "")
{
    /// <summary>Who is seen; without an icon also in the cell.</summary>
    public ISitter? Sitter { get; init; }

    /// <summary>Name of an icon for the cell, and for the large picture where nobody sits for it.</summary>
    public string? Icon { get; init; }

    public Color IconColor { get; init; } = Color.White;

    /// <summary>Name of the icon in the corner of the cell: a price, a lock, what is in use.</summary>
    public string? Badge { get; init; }

    public string BadgeText { get; init; } = "";
}
