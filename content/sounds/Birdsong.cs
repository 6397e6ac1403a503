using Drelan.Kesh.Global.Sound;

namespace Drelan.Kesh.Content.Sounds;

/// <summary>Some birds round the player. Each repeats its own song from its own tree, rests, and is somewhere else then.</summary>
internal sealed class Birdsong : Component
{
    private const int Birds = 4;

    /// <summary>Seconds from one song to the next, and between two trees.</summary>
    private static readonly (float Least, float Most) pause = (2.6f, 7), rest = (5, 28);

    private readonly List<Bird> birds = [];

    /// <summary>0 to 1: how loud, and how eager they are.</summary>
    public float Strength { get; set; }

    protected override void OnCreated()
    {
        for (var i = 0; i < Birds; i++)
        {
            var child = new SceneObject("Bird");
            child.SetParent(SceneObject, keepWorldPose: false);
            birds.Add(new(child.Add<AudioSource>(source => source.Group = SoundManager.EffectGroup)) { UntilSong = 2 + i * 2 });
        }
    }

    protected override void OnUpdate()
    {
        foreach (var bird in birds)
        {
            bird.UntilSong -= Engine.Clock.Delta * Strength;
            if (bird.UntilSong > 0)
                continue;
            if (bird.SongsLeft == 0)
                Settle(bird);
            bird.Throat.PlayOnce(bird.Song, Strength);
            bird.UntilSong = Dice(--bird.SongsLeft == 0 ? rest : pause);
        }
    }

    private void Settle(Bird bird)
    {
        var songs = NatureSounds.Songs[Engine.Random.Next(NatureSounds.Songs.Count)];
        bird.Song = songs[Engine.Random.Next(songs.Count)];
        bird.SongsLeft = Engine.Random.Next(2, 7);
        (bird.Throat.Pan, bird.Throat.Pitch, bird.Throat.Volume) = (Dice((-0.9f, 0.9f)), Dice((0.9f, 1.08f)), Dice((0.07f, 0.34f)));
    }

    private float Dice((float Least, float Most) range) => range.Least + (range.Most - range.Least) * Engine.Random.NextSingle();

    private sealed class Bird(AudioSource throat)
    {
        public AudioSource Throat => throat;

        public Sound Song { get; set; } = NatureSounds.Songs[0][0];

        public int SongsLeft { get; set; }

        /// <summary>Seconds, for as long as it is day.</summary>
        public float UntilSong { get; set; }
    }
}
