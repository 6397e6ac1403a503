using System.Numerics;
using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Global.Sound;

namespace Drelan.Kesh.Content.Sounds;

/// <summary>Makes a figure heard: the clips of its animator call these methods at the right moments.</summary>
public sealed class FigureSounds : Component
{
    /// <summary>Ground on which less grass than this grows sounds like a path.</summary>
    private const float BareEarth = 0.35f;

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

    /// <summary>Grass and earth of the land, the stones and trunks on it, water, and the wood of what people build.</summary>
    private Footing Ground()
    {
        var place = Transform.Position;
        if (!Engine.Physics.Raycast(place + new Vector3(0, 0.4f, 0), -Vector3.UnitY, out var hit, 1))
            return Footing.Grass;
        var land = hit.Collider.SceneObject.GetAbove<LandTerrain>();
        if (hit.Collider is not TerrainCollider)
            return land is null ? Footing.Wood : Footing.Stone;
        if (place.Y < LandShape.WaterLevel)
            return Footing.Water;
        return land?.ColorAt(place.X, place.Z).Cover < BareEarth ? Footing.Earth : Footing.Grass;
    }

    private void Swing() => Play(WorkSounds.Swing, 0.7f);

    private void Chop() => Play(WorkSounds.Chop, 0.9f);

    private void Mine() => Play(WorkSounds.Mine, 0.8f);

    private void Pick() => Play(WorkSounds.Pick, 0.6f);

    private void Clap() => Play(WorkSounds.Clap, 0.7f);

    private void Fall() => Play(WorkSounds.Fall, 0.9f);

    private void Play(Engine.Sound sound, float volume) => source?.PlayOnce(sound, Math.Clamp(volume, 0, 1));
}
