namespace Drelan.Engine;

/// <summary>Sounds with a common volume, such as all music. Each group but the master belongs to another.</summary>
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

    /// <summary>In decibels: 0 as recorded, <see cref="Silent"/> and below nothing.</summary>
    public float Volume { get; set; }

    /// <summary>By how much everything in it is multiplied, with all groups above.</summary>
    internal float Gain => ToGain(Volume) * SnapshotGain * (Parent?.Gain ?? 1);

    private float SnapshotGain => length <= 0 ? to : Maths.Lerp(from, to, passed / length);

    public override string ToString() => Name;

    internal void FadeTo(float decibels, float seconds) => (from, to, passed, length) = (SnapshotGain, ToGain(decibels), 0, seconds);

    internal void Advance(float seconds) => passed += seconds;

    private static float ToGain(float decibels) => decibels <= Silent ? 0 : MathF.Pow(10, decibels / 20);
}

/// <summary>Volumes that hold on top of the groups' own while it is the current one. Groups it does not name are left as they are.</summary>
/// <param name="Volumes">Decibels by the name of the group.</param>
public sealed record AudioSnapshot(string Name, IReadOnlyDictionary<string, float> Volumes);
