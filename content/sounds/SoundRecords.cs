using Drelan.Kesh.Global.Sound;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Sounds;

/// <summary>The sounds that are played by their keys.</summary>
public static class SoundRecords
{
    private static readonly Template music = new("Sounds/Music", t => t.With<AudioSource>(source => source.Group = SoundManager.MusicGroup));

    private static readonly Template loopedMusic = new("Sounds/LoopedMusic", t => t.With<AudioSource>(source =>
        (source.Group, source.Loops) = (SoundManager.MusicGroup, true)));

    public static IEnumerable<SoundInfo> All =>
    [
        new(SoundType.CutSceneGameStartIntermission, music, [Melodies.Spirits]),
        new(SoundType.CutSceneGameStartIntermissionLooped, loopedMusic, [Melodies.Village]),
    ];
}
