using System.Numerics;

/// <summary>
/// A manual test: each press of the space bar places a copy of <see cref="TestObject"/> at random, which disappears after five
/// seconds.
/// </summary>
public sealed class Test : Component
{
    private const float Lifetime = 5;

    public Template? TestObject { get; set; }

    protected override void OnUpdate()
    {
        if (!Engine.Module<InputDevices>().Keys.WentDown(Key.Space))
            return;
        var place = new Vector3(Random.Shared.Next(-20, 20), Random.Shared.Next(-15, 15), Random.Shared.Next(0, 30));
        TestObject?.Instantiate(position: place, rotation: Quaternion.Identity).Destroy(Lifetime);
    }
}
