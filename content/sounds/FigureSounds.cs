using System.Numerics;
using Drelan.Kesh.Global.Sound;

namespace Drelan.Kesh.Content.Sounds;

/// <summary>Makes a figure heard: the clips of its animator call these methods at the right moments.</summary>
public sealed class FigureSounds : Component
{
    private AudioSource? source;
    private int steps;

    /// <summary>Below 1 for small and light bodies, above for heavy ones.</summary>
    public float Weight { get; set; } = 1;

    protected override void OnCreated() => source = SceneObject.Get<AudioSource>() ?? SceneObject.Add<AudioSource>(made =>
    {
        (made.Group, made.SpatialBlend, made.NearDistance, made.FarDistance) = (SoundManager.EffectGroup, 1, 2.5f, 35);
        made.Pitch = 1 / MathF.Sqrt(Weight);
    });

    private void Step() => Play(Footsteps.On(Ground(), steps++ * 3), 0.35f * Weight);

    /// <summary>The land is soft, and what people put on it is of wood.</summary>
    private Footing Ground() =>
        Engine.Physics.Raycast(Transform.Position + new Vector3(0, 0.4f, 0), -Vector3.UnitY, out var hit,
            1) && hit.Collider is not TerrainCollider
            ? Footing.Wood
            : Footing.Grass;

    private void Swing() => Play(WorkSounds.Swing, 0.7f);

    private void Chop() => Play(WorkSounds.Chop, 0.9f);

    private void Mine() => Play(WorkSounds.Mine, 0.8f);

    private void Pick() => Play(WorkSounds.Pick, 0.6f);

    private void Clap() => Play(WorkSounds.Clap, 0.7f);

    private void Fall() => Play(WorkSounds.Fall, 0.9f);

    private void Play(Engine.Sound sound, float volume) => source?.PlayOnce(sound, Math.Clamp(volume, 0, 1));
}
