using System.Numerics;
using Drelan.Kesh.Content.Meshes;

namespace Drelan.Kesh.Content.Scenery;

/// <summary>Plants the forest around the meadow, the plants at the water, and the grass.</summary>
internal sealed class MeadowWoods(Planting planting, MeadowLand land)
{
    private const float HalfSize = 150;

    public void Declare()
    {
        planting.Declare([Bush.WithBerries, Bush.Plain], 70);
        planting.Declare(Stones.Boulders, 110);
        planting.Declare([Mushrooms.Group], 30);
        planting.Declare([Grass.Short, Grass.Ragged, Grass.Tall], 62, shadow: false, reflected: false, grass: true);
        planting.Declare([Flowers.Daisies, Flowers.Cornflowers, Flowers.Poppies], 40, shadow: false, reflected: false, grass: true);
        planting.Declare([WaterPlants.Reeds], 90);
        planting.Declare([WaterPlants.Lilies], 60, shadow: false, reflected: false);
        planting.Declare([Stones.Pebble], 35, shadow: false, reflected: false);
    }

    public void PlantForest()
    {
        ref var random = ref planting.Random;
        const float between = 4.3f;
        for (var row = -HalfSize; row < HalfSize; row += between)
            for (var column = -HalfSize; column < HalfSize; column += between)
            {
                var (x, z) = (column + random.Spread(1.9f), row + random.Spread(1.9f));
                var isFree = MeadowLand.PondDepth(x, z) <= 0.05f && MeadowLand.PathDistance(x, z) >= 3.2f;
                if (isFree && !(MathF.Abs(x) < 3.5f && z is < 0 and > -40))
                    PlantSpot(x, z, random.Next());
            }
    }

    public void PlantPonds()
    {
        ref var random = ref planting.Random;
        foreach (var (pondX, pondZ, radius) in MeadowLand.Ponds)
            for (var i = 0; i < 520; i++)
            {
                var (sine, cosine) = MathF.SinCos(random.Next() * MathF.Tau);
                var away = radius + random.Spread(4.5f);
                var (x, z) = (pondX + cosine * away, pondZ + sine * away);
                var depth = MeadowLand.WaterLevel - MeadowLand.Height(x, z);
                var clump = Noise.At(x * 0.35f + 5, z * 0.35f);
                if (depth is > -0.1f and < 0.55f && clump > 0.54f)
                    planting.PlantAt(
                        WaterPlants.Reeds, new(x, MeadowLand.WaterLevel - Math.Min(depth, 0.3f) + 0.25f, z), random.Between(0.75f, 1.2f));
                else if (depth > 0.45f && clump > 0.6f && random.Next() < 0.5f)
                    planting.PlantAt(WaterPlants.Lilies, new(x, MeadowLand.WaterLevel, z), random.Between(0.8f, 1.3f));
            }
    }

    /// <summary>Plants dense grass within about 50 m of a place. It takes the colour of the ground.</summary>
    public void PlantGrass(float centreX, float centreZ, int count)
    {
        ref var random = ref planting.Random;
        for (int attempt = 0, grown = 0; attempt < count * 6 && grown < count; attempt++)
        {
            var (sine, cosine) = MathF.SinCos(random.Next() * MathF.Tau);
            var away = MathF.Pow(random.Next(), 0.62f) * 52;
            var (x, z) = (centreX + cosine * away, centreZ + sine * away);
            var path = MeadowLand.PathDistance(x, z);
            var patch = Noise.At(x * 0.16f + 3, z * 0.16f);
            if (MeadowLand.PondDepth(x, z) > 0.36f || path < 0.75f + Noise.At(x * 2, z * 2) * 0.5f || random.Next() > 0.35f + 0.9f * patch)
                continue;
            grown++;
            if (random.Next() < 0.034f && MeadowLand.Thicket(x, z) < 0.3f)
                planting.Plant(patch > 0.62f ? Flowers.Daisies : patch > 0.4f ? Flowers.Cornflowers : Flowers.Poppies, x, z,
                    random.Between(0.8f, 1.2f));
            else
            {
                var place = new Vector3(x, MeadowLand.Height(x, z), z);
                var colour = land.Colour(x, z, place.Y, 1) * (1.03f * (1 + random.Spread(0.06f)));
                var kind = patch > 0.66f ? Grass.Tall : attempt % 2 == 0 ? Grass.Short : Grass.Ragged;
                planting.PlantAt(kind, place, random.Between(0.75f, 1.25f) * (path < 1.6f ? 0.7f : 1), colour);
            }
        }
    }

    private void PlantSpot(float x, float z, float chance)
    {
        ref var random = ref planting.Random;
        var density = MeadowLand.Thicket(x, z) * 0.72f;
        var clearing = MeadowLand.Clearing(x, z);
        var likesSpruce = Noise.Layers(x * 0.03f + 70, z * 0.03f, 2) > 0.46f;
        if (chance < density)
        {
            if (likesSpruce || random.Next() < 0.25f)
                planting.Tree(Spruce.Kinds[random.Below(3)], x, z, random.Between(0.75f, 1.25f));
            else
                LeafTree(x, z, random.Next() < 0.8f);
        }
        else if (clearing < 0.05f && chance < density + 0.035f)
            LeafTree(x, z, random.Next() < 0.6f);
        else if (clearing < 0.2f && chance > 0.955f)
            planting.Bush(random.Next() < 0.35f ? Bush.WithBerries : Bush.Plain, x, z, random.Between(0.8f, 1.5f));
        else if (clearing < 0.3f && chance > 0.93f)
            planting.Boulder(random.Below(3), x, z, random.Between(0.35f, 1.1f));
    }

    private void LeafTree(float x, float z, bool birch)
    {
        ref var random = ref planting.Random;
        planting.Tree(birch ? Birch.Kinds[random.Below(3)] : Oak.Kinds[random.Below(2)], x, z, random.Between(0.78f, 1.15f));
    }
}
