using Drelan.Kesh.Global.Sound;

namespace Drelan.Kesh.Content.Sounds;

/// <summary>
/// Plays the songs of some birds around the player. Each bird repeats its song from one tree, rests, and then sings from another.
/// </summary>
internal sealed class Birdsong : Component
{
    private const int Birds = 4;

    /// <summary>Shortest and longest time in seconds between two songs, and for the rest before the bird sings from another tree.</summary>
    private static readonly (float Least, float Most) pause = (2.6f, 7), rest = (5, 28);

    private readonly List<Bird> birds = [];

    /// <summary>How loud and how often the birds sing, from 0 to 1.</summary>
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
        (bird.Throat.Pan, bird.Throat.Pitch, bird.Throat.Volume) = (Dice((-0.9f, 0.9f)), Dice((0.9f, 1.08f)), Dice((0.045f, 0.215f)));
    }

    private float Dice((float Least, float Most) range) => range.Least + (range.Most - range.Least) * Engine.Random.NextSingle();

    private sealed class Bird(AudioSource throat)
    {
        public AudioSource Throat => throat;

        public Sound Song { get; set; } = NatureSounds.Songs[0][0];

        public int SongsLeft { get; set; }

        /// <summary>Seconds until the next song, at full <see cref="Strength"/>.</summary>
        public float UntilSong { get; set; }
    }
}
