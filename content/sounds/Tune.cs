namespace Drelan.Kesh.Content.Sounds;

/// <summary>Music of several verses. In each, some of its parts are heard together.</summary>
/// <param name="Verse">Seconds from one to the next; the last notes ring on.</param>
/// <param name="Verses">The parts of each.</param>
public sealed record Tune(float Verse, IReadOnlyList<IReadOnlyList<Sound>> Verses);
