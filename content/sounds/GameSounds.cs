namespace Drelan.Kesh.Content.Sounds;

/// <summary>All that can be heard in the game.</summary>
public static class GameSounds
{
    public static IEnumerable<Sound> All =>
    [
        InterfaceSounds.Click, InterfaceSounds.Select, InterfaceSounds.Refuse, InterfaceSounds.Open, InterfaceSounds.Close,
            InterfaceSounds.Success,
        Melodies.Village, Melodies.Spirits,
        .. Enum.GetValues<Footing>().SelectMany(Footsteps.AllOn),
        WorkSounds.Chop, WorkSounds.Mine, WorkSounds.Pick, WorkSounds.Swing, WorkSounds.Hit, WorkSounds.Block, WorkSounds.Fall,
            WorkSounds.Clap, WorkSounds.Build,
        NatureSounds.Wind, NatureSounds.Birds, NatureSounds.Fire, NatureSounds.Brook, NatureSounds.Crickets, NatureSounds.Owl, NatureSounds.Wolves,
    ];

    /// <summary>Makes them one after the other on another thread, while the player still looks at the first screen.</summary>
    public static Task Prepare() => Task.Run(async () =>
    {
        foreach (var sound in All)
            await sound.Prepare();
    });
}
