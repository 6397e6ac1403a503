using Drelan.Kesh.Content.Effects;
using Drelan.Kesh.Content.Meshes;

namespace Drelan.Kesh.Content.Scenery;

/// <summary>Builds the house at the pond, and the village behind the woods.</summary>
internal sealed class MeadowThings(Planting planting)
{
    public void BuildHome()
    {
        House("House", LogHouse.Red, 10.3f, 19.5f, -24);
        Fire(3.1f, 8.6f, 18);
        planting.Put("Idol", Idol.Mesh, 0.2f, 19, 4, 1.22f, shade: 1);
        planting.Put("Woodpile", Stores.Woodpile, 15.2f, 17, -24, shade: 1.1f);
        planting.Put("Haystack", Stores.Haystack, 17.2f, 22.5f, 0, 0.9f, shade: 1.3f);
        planting.Put("Fence", Fences.Wattle, 15, 12.4f, 35);
        planting.Put("Fence", Fences.Wattle, 17.3f, 10.6f, 42);
        foreach (var (kind, x, z, scale) in new[]
        {
            (Birch.Kinds[0], -6.2f, 6.2f, 1f), (Birch.Kinds[1], -7.6f, 8.4f, 0.85f), (Birch.Kinds[2], 8.6f, 28.5f, 1f),
            (Birch.Kinds[1], -19.5f, 27.5f, 1.1f), (Birch.Kinds[0], 17.8f, 8, 0.95f), (Oak.Kinds[0], 20.5f, 27, 1.15f),
            (Spruce.Kinds[0], -4.6f, 33, 1.15f), (Spruce.Kinds[1], -8.5f, 35, 1.3f), (Spruce.Kinds[2], -0.6f, 36, 1.05f),
            (Spruce.Kinds[1], 3.4f, 34.5f, 1.25f), (Spruce.Kinds[0], 6.6f, 38, 1.35f), (Spruce.Kinds[2], -13, 36, 1.15f),
            (Spruce.Kinds[0], -22, 33, 1.2f), (Spruce.Kinds[1], 14, 35, 1.3f),
        })
            planting.Tree(kind, x, z, scale);
        foreach (var (kind, x, z, scale) in new[]
        {
            (Bush.WithBerries, 5.6f, 3f, 0.95f), (Bush.WithBerries, -4.6f, 4.6f, 0.8f), (Bush.Plain, 6.9f, 4.3f, 0.8f),
            (Bush.Plain, -2.4f, 20.5f, 0.8f),
        })
            planting.Bush(kind, x, z, scale);
        foreach (var (kind, x, z, scale)
            in new[] { (0, -3.7f, 3.2f, 0.55f), (2, 4.5f, 1.8f, 0.42f), (0, -5f, 12.2f, 0.8f), (1, -6.3f, 11.4f, 0.45f) })
            planting.Boulder(kind, x, z, scale);
        foreach (var (x, z, scale) in new[] { (-3f, 2.6f, 1.25f), (3.7f, 2.2f, 1.1f), (-2.75f, 3.3f, 0.8f) })
            planting.Plant(Mushrooms.Group, x, z, scale);
        Pebbles(3, 1.5f, 6, 15.5f);
    }

    public void BuildVillage()
    {
        var (x, z) = (MeadowLand.Village.X, MeadowLand.Village.Y);
        House("House", LogHouse.Long, x + 0.5f, z + 15.5f, 0);
        House("House", LogHouse.Red, x - 12.5f, z + 7.5f, -48);
        House("House", LogHouse.Small, x + 12.8f, z + 8, 50);
        House("House", LogHouse.Small, x - 13.5f, z - 5.5f, -84);
        House("House", LogHouse.Red, x + 13.8f, z - 5.2f, 82);
        Palisade(x, z);
        planting.Put("Idol", Idol.Mesh, x + 0.2f, z + 2.2f, 0, 1.1f, shade: 1);
        planting.Put("Well", Well.Mesh, x - 5.2f, z - 3.2f, 20, shade: 1);
        Fire(x + 4.4f, z - 2.6f, 40);
        planting.Put("Woodpile", Stores.Woodpile, x + 9, z - 9.6f, 80, shade: 1.1f);
        planting.Put("Woodpile", Stores.Woodpile, x - 8.6f, z + 1, -60, shade: 1.1f);
        planting.Put("Haystack", Stores.Haystack, x - 9.6f, z - 12, shade: 1.3f);
        planting.Put("Haystack", Stores.Haystack, x - 7.4f, z - 13.6f, 50, 0.8f, shade: 1.3f);
        foreach (var (fenceX, fenceZ, yaw) in new[] { (7.6f, -13f, 20f), (10.4f, -12.2f, 10f), (-5.2f, 9.5f, -30f), (5.6f, 9.6f, 30f) })
            planting.Put("Fence", Fences.Wattle, x + fenceX, z + fenceZ, yaw);
        planting.Tree(Birch.Kinds[0], x + 8.2f, z + 15.5f, 0.9f);
        planting.Tree(Oak.Kinds[1], x - 8.6f, z + 16, 0.75f);
        planting.Tree(Birch.Kinds[2], x - 17.5f, z - 28.5f, 0.95f);
        planting.Tree(Birch.Kinds[1], x + 12.4f, z - 29, 1.05f);
        planting.Bush(Bush.WithBerries, x - 6.5f, z - 28, 1);
        planting.Bush(Bush.Plain, x + 7.6f, z - 27.2f, 1);
        planting.Boulder(0, x - 4.6f, z - 26.8f, 0.6f);
        planting.Boulder(2, x + 5.2f, z - 30, 0.6f);
        planting.Plant(Mushrooms.Group, x - 4, z - 29.8f, 1.2f);
        Pebbles(x, 4, z - 14, 20);
        PlantSprucesBehind(x, z);
    }

    private void Palisade(float x, float z)
    {
        const int parts = 46;
        const float radius = 23.2f;
        for (var i = 0; i < parts; i++)
        {
            var angle = (i + 0.5f) * 360f / parts;
            var (sine, cosine) = MathF.SinCos(angle * Maths.ToRadians);
            // The gate stands in the gap at the front.
            if (cosine > 0 || MathF.Abs(sine * radius) >= 4)
                planting.Put("Palisade", Fences.Palisade, x + sine * radius, z + cosine * radius, angle + 180, 1.12f);
        }
        planting.Put("Gate", Gate.Mesh, x, z - radius + 0.1f, 0, 1.12f);
    }

    private void PlantSprucesBehind(float x, float z)
    {
        ref var random = ref planting.Random;
        for (var i = 0; i < 16; i++)
        {
            var (sine, cosine) = MathF.SinCos(i * 0.4f - 3);
            var away = random.Between(31, 38);
            if (cosine > -0.2f)
                planting.Tree(Spruce.Kinds[i % 3], x + sine * away, z + cosine * away, random.Between(1, 1.4f));
        }
    }

    private void House(string name, LogHouse house, float x, float z, float yaw)
    {
        var made = planting.Put(name, house.Mesh, x, z, yaw, shade: 3.6f, lift: 0.05f);
        new ObjectBuilder(made).Child("Smoke", smoke => smoke.At(house.ChimneyTop).With<ParticleEmitter>(emitter =>
            emitter.Kind = Fires.ChimneySmoke));
    }

    private void Fire(float x, float z, float yaw)
    {
        var place = planting.Put("Campfire", Campfire.Place, x, z, yaw);
        new ObjectBuilder(place).Child("Fire", fire => fire.Burning());
    }

    private void Pebbles(float x, float width, float z, float length)
    {
        ref var random = ref planting.Random;
        for (var i = 0; i < 210; i++)
        {
            var (pebbleX, pebbleZ) = (x + random.Spread(width + 4), z + random.Spread(length));
            var path = MeadowLand.PathDistance(pebbleX, pebbleZ);
            if (path < 1.5f)
                planting.Plant(Stones.Pebble, pebbleX, pebbleZ, random.Between(0.025f, 0.085f) * (path > 0.6f ? 1.3f : 0.8f), -0.01f,
                    new(1.15f, 1.15f, 1.15f));
        }
    }
}
