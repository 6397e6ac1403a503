namespace Drelan.Engine;

/// <summary>
/// A typeface by the name of its file in the <c>fonts</c> folder beside the program. Letters it lacks are taken from the next
/// in its chain, and at last from <see cref="FontLibrary.Fallbacks"/>.
/// </summary>
public sealed record Font(string Name, Font? Next = null)
{
    /// <summary>Keeps every digit as wide as the others, for numbers that change.</summary>
    public bool EvenDigits { get; init; }
}
