namespace Drelan.Engine;

/// <summary>
/// A typeface, given by the name of its file in the <c>fonts</c> folder beside the program. Letters that it lacks are taken from the next
/// typefaces of the chain, then from <see cref="FontLibrary.Fallbacks"/>.
/// </summary>
public sealed record Font(string Name, Font? Next = null)
{
    /// <summary>Whether the typeface draws small letters as capitals, too.</summary>
    public bool HasOnlyCapitals { get; init; }
}
