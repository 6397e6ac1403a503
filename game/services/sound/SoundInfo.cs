using Drelan.Kesh.Common.Database;

namespace Drelan.Kesh.Global.Sound;

/// <summary>What plays under a sound key.</summary>
/// <param name="SourcePrefab">An object with an <see cref="AudioSource"/>, which has the group, volume, pitch and whether it loops.</param>
/// <param name="Clips">One of them, at random, for each play.</param>
/// <param name="UseRandomSoundInterval">Starts somewhere in the first half, so that equal sounds do not play in step.</param>
public sealed record SoundInfo(
    [property: SelectiveString("SoundTypes")] string SoundType, Template SourcePrefab, IReadOnlyList<Engine.Sound> Clips, bool UseRandomSoundInterval = false) : IInfo
{
    public string GetName() => SoundType;
}

public sealed class SoundDatabase(IEnumerable<SoundInfo> entities) : Database<SoundInfo>(entities);

/// <summary>A sound picked for one play.</summary>
public readonly record struct RuntimeSoundInfo(Engine.Sound Clip, Template SourcePrefab, bool UseRandomSoundInterval);
