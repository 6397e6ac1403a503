namespace Drelan.Kesh.Content.Sounds;

/// <summary>Music of several verses. In each verse, some of the tune's parts play at once.</summary>
/// <param name="Verse">Seconds from the beginning of one verse to the next. The last notes ring on beyond that.</param>
/// <param name="Verses">The parts that play in each verse.</param>
public sealed record Tune(float Verse, IReadOnlyList<IReadOnlyList<Sound>> Verses);
