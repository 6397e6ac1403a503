using Drelan.Kesh.Common.Database;

namespace Drelan.Kesh.Global.Sound;

/// <summary>What to play for a sound key.</summary>
/// <param name="SourcePrefab">
/// An object with an <see cref="AudioSource"/>, which sets the group, the volume, the pitch and whether the sound loops.
/// </param>
/// <param name="Clips">The clips to choose from. Each playback takes a random one.</param>
/// <param name="UseRandomSoundInterval">
/// Whether to start at a random position in the first half of the clip, so that equal sounds don't play in step.
/// </param>
public sealed record SoundInfo(
    [property: SelectiveString("SoundTypes")] string SoundType, Template SourcePrefab, IReadOnlyList<Engine.Sound> Clips,
    bool UseRandomSoundInterval = false) : IInfo
{
    public string GetName() => SoundType;
}

public sealed class SoundDatabase(IEnumerable<SoundInfo> entities) : Database<SoundInfo>(entities);

/// <summary>The chosen clip and settings for one playback.</summary>
public readonly record struct RuntimeSoundInfo(Engine.Sound Clip, Template SourcePrefab, bool UseRandomSoundInterval);
