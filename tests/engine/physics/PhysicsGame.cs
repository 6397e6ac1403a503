using System.Numerics;

namespace Drelan.Kesh.Tests.Engine.Physics;

internal static class PhysicsGame
{
    /// <summary>Adds an object to the running game.</summary>
    public static SceneObject Put(this TestGame game, string name, Vector3 position, Action<ObjectBuilder>? build = null) => game.In(() =>
    {
        var built = new SceneObject(name);
        built.Transform.Position = position;
        build?.Invoke(new(built));
        return game.Engine.Scenes.Active.Add(built);
    });

    public static ObjectBuilder Box(this ObjectBuilder o, float x, float y, float z, bool trigger = false) =>
        o.With<BoxCollider>(box => (box.Size, box.IsTrigger) = (new(x, y, z), trigger));

    /// <summary>Adds the body of an avatar, 1.8 m high, with its feet at the origin.</summary>
    public static ObjectBuilder Walker(this ObjectBuilder o) => o
        .With<Body>(body => (body.NeverTips, body.Mass) = (true, 70))
        .With<CapsuleCollider>(capsule => (capsule.Radius, capsule.Height, capsule.Offset) = (0.3f, 1.8f, new(0, 0.9f, 0)));

    public static SceneObject Ground(this TestGame game, Vector3 corner, int samples, float spacing, Func<float, float, float> height) =>
        game.Put("ground", corner, o => o.With<TerrainCollider>(terrain =>
        {
            var heights = new float[samples * samples];
            for (var i = 0; i < heights.Length; i++)
                heights[i] = height(corner.X + i % samples * spacing, corner.Z + i / samples * spacing);
            terrain.SetHeights(heights, samples, samples, spacing);
        }));
}
