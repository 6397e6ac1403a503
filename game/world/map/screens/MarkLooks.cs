namespace Drelan.Kesh.Mission.Map;

/// <summary>The pictures for the icons of marks. White ones are tinted with the colour of a player.</summary>
public sealed record MarkLooks
{
    /// <summary>An arrowhead that points where the player looks. White.</summary>
    public required Sprite Player { get; init; }

    /// <summary>The picture of a tomb. White.</summary>
    public required Sprite Tomb { get; init; }

    /// <summary>Points to a character beyond the edge of the map.</summary>
    public required Sprite Way { get; init; }

    /// <summary>Shows the area in which a character has to be searched for.</summary>
    public required Sprite Area { get; init; }

    public required Sprite StartPoint { get; init; }

    /// <summary>The colours of the first to the fourth player.</summary>
    public required IReadOnlyList<Color> Players { get; init; }

    /// <summary>The pictures for <see cref="MapMark.MarkTypes"/>, in the same order.</summary>
    public required IReadOnlyList<Sprite> Marks { get; init; }

    /// <summary>Names of the icons of buildings, the most important one first.</summary>
    public required List<string> Homes { get; init; }

    /// <summary>Returns the picture for the name of a building's icon.</summary>
    public required Func<string, Sprite> Home { get; init; }

    /// <summary>Returns the picture for the name of a character's icon.</summary>
    public required Func<string, Sprite> Somebody { get; init; }
}
