namespace Drelan.Kesh.Mission.Map;

/// <summary>The pictures of marks. White ones take the colour of a player.</summary>
public sealed record MarkLooks
{
    /// <summary>An arrowhead that looks where the player looks. White.</summary>
    public required Sprite Player { get; init; }

    /// <summary>White.</summary>
    public required Sprite Tomb { get; init; }

    /// <summary>Points to somebody beyond the edge.</summary>
    public required Sprite Way { get; init; }

    /// <summary>Where somebody has to be searched for.</summary>
    public required Sprite Area { get; init; }

    public required Sprite StartPoint { get; init; }

    /// <summary>Of the first to the fourth player.</summary>
    public required IReadOnlyList<Color> Players { get; init; }

    /// <summary>Of <see cref="MapMark.MarkTypes"/>.</summary>
    public required IReadOnlyList<Sprite> Marks { get; init; }

    /// <summary>Icons of buildings, from the most important one on.</summary>
    public required List<string> Homes { get; init; }

    /// <summary>From the icon of a building to its mark.</summary>
    public required Func<string, Sprite> Home { get; init; }

    /// <summary>From the icon of a character to its mark.</summary>
    public required Func<string, Sprite> Somebody { get; init; }
}
