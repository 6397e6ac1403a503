namespace Drelan.Engine;

/// <summary>Sounds with a common volume, such as all music. Each group except the master has a parent, whose volume applies too.</summary>
public sealed class AudioGroup
{
    /// <summary>The volume at which nothing is heard any more, in decibels.</summary>
    public const float Silent = -80;

    private float from = 1;
    private float to = 1;
    private float passed;
    private float length;

    internal AudioGroup(string name, AudioGroup? parent) => (Name, Parent) = (name, parent);

    public string Name { get; }

    public AudioGroup? Parent { get; }

    /// <summary>The group's own volume in decibels: 0 plays sounds as recorded, <see cref="Silent"/> or less mutes them.</summary>
    public float Volume { get; set; }

    /// <summary>The factor that the group's samples are multiplied with. Includes the current snapshot and all parents.</summary>
    internal float Gain => ToGain(Volume) * SnapshotGain * (Parent?.Gain ?? 1);

    private float SnapshotGain => length <= 0 ? to : Maths.Lerp(from, to, passed / length);

    public override string ToString() => Name;

    internal void FadeTo(float decibels, float seconds) => (from, to, passed, length) = (SnapshotGain, ToGain(decibels), 0, seconds);

    internal void Advance(float seconds) => passed += seconds;

    private static float ToGain(float decibels) => decibels <= Silent ? 0 : MathF.Pow(10, decibels / 20);
}

/// <summary>Volumes that apply on top of the groups' own ones while the snapshot is current. Other groups play as usual.</summary>
/// <param name="Volumes">Volumes in decibels by group name.</param>
public sealed record AudioSnapshot(string Name, IReadOnlyDictionary<string, float> Volumes);
