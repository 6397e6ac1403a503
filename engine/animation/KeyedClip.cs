using System.Globalization;

namespace Drelan.Engine;

/// <summary>
/// A clip written as text. Each line is a key: its time from 0 to 1, the easing towards it (s smooth, l linear, i speeding up, o
/// slowing down, b overshooting), then channels with their values. Channels that a key leaves out keep their values.
/// </summary>
/// <example><code>
/// new KeyedClip("Nod", 1, """
///     0   s  head 0 0 0
///     .4  s  head 20 0 0
///     1   s  head 0 0 0
///     """)
/// </code></example>
public sealed class KeyedClip : Clip
{
    private static readonly Dictionary<string, int[]> channels = new()
    {
        ["hips"] = [Pose.HipPlace],
        ["tilt"] = [Pose.HipTurn],
        ["spine"] = [Pose.Spine],
        ["head"] = [Pose.Head],
        ["handL"] = [Pose.HandL],
        ["handR"] = [Pose.HandR],
        ["hands"] = [Pose.HandL, Pose.HandR],
        ["wristL"] = [Pose.HandL + 4],
        ["wristR"] = [Pose.HandR + 4],
        ["wrists"] = [Pose.HandL + 4, Pose.HandR + 4],
        ["footL"] = [Pose.FootL],
        ["footR"] = [Pose.FootR],
        ["feet"] = [Pose.FootL, Pose.FootR],
        ["tail"] = [Pose.Tail],
        ["jaw"] = [Pose.Jaw],
        ["lid"] = [Pose.Lids],
        ["ear"] = [Pose.Ears],
        ["two"] = [Pose.BothHands],
        ["lie"] = [Pose.FollowBody],
        ["upright"] = [Pose.Upright],
        ["uprightL"] = [Pose.Upright + 1],
    };

    private readonly Key[] keys;

    public KeyedClip(string name, float length, string text, params ClipEvent[] events) : base(name, length)
    {
        Events = events;
        keys = Read(text, name);
    }

    private KeyedClip(string name, Key only) : base(name, 1) => keys = [only];

    /// <summary>Whether hands move on straight lines instead of arcs. For four-legged animals, whose hands are front feet.</summary>
    public bool StraightHands { get; init; }

    /// <summary>Returns a clip that stays in the last pose of another clip.</summary>
    public static KeyedClip Hold(string name, KeyedClip after) => new(name, after.keys[^1] with { Time = 0 }) { Loops = true };

    public override void Sample(in ClipMoment moment, Span<float> pose)
    {
        var i = keys.Length - 1;
        while (i > 0 && keys[i].Time > moment.Time)
            i--;
        var from = keys[i];
        if (i == keys.Length - 1 && !Loops)
        {
            from.Pose.CopyTo(pose);
            return;
        }
        var to = keys[(i + 1) % keys.Length];
        var end = i == keys.Length - 1 ? 1 + to.Time : to.Time;
        var share = Ease(to.Ease, Math.Clamp((moment.Time - from.Time) / MathF.Max(1e-5f, end - from.Time), 0, 1));
        if (StraightHands)
            Pose.Blend(from.Pose, to.Pose, share, pose);
        else
            Pose.BlendOnArcs(from.Pose, to.Pose, share, pose);
    }

    private static float Ease(char kind, float share) => kind switch
    {
        'i' => share * share,
        'o' => 1 - (1 - share) * (1 - share),
        'l' => share,
        'b' => 1 + 2.7f * MathF.Pow(share - 1, 3) + 1.7f * (share - 1) * (share - 1),
        _ => share * share * (3 - 2 * share),
    };

    private static Key[] Read(string text, string name)
    {
        var keys = new List<Key>();
        var pose = Pose.Standing.ToArray();
        foreach (var line in text.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            pose = [.. pose];
            Apply(words.AsSpan(2), pose, name);
            keys.Add(new(Number(words[0]), words[1][0], pose));
        }
        return [.. keys];
    }

    private static void Apply(ReadOnlySpan<string> words, float[] pose, string name)
    {
        int[] targets = [];
        var offset = 0;
        foreach (var word in words)
            if (channels.TryGetValue(word, out var found))
                (targets, offset) = (found, 0);
            else if (targets.Length == 0 || char.IsLetter(word[0]))
                throw new FormatException($"Clip {name}: there is no channel \"{word}\".");
            else
            {
                foreach (var channel in targets)
                    pose[channel + offset] = Number(word);
                offset++;
            }
    }

    private static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    private readonly record struct Key(float Time, char Ease, float[] Pose);
}
