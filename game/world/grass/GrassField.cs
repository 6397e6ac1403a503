using System.Numerics;

namespace Drelan.Kesh.Mission.IndirectDraw.GrassRender;

/// <summary>The grass of one tile. It may grow on any thread until it is put on the land.</summary>
/// <param name="cuts">Where none is to stand.</param>
public sealed class GrassField(LandTerrain ground, CutPlaces cuts)
{
    /// <summary>Metres around a patch's middle over which its tufts stand.</summary>
    private const float Spread = 1.4f;

    private const int TuftsOfPatch = 7;

    /// <summary>Metres at which grass has shrunk to nothing.</summary>
    public const float Farthest = 62;

    private readonly Dictionary<Mesh, InstanceField> fields = [];
    private SceneObject? holder;

    public bool IsShown => holder is not null;

    public void PutOn(SceneObject parent)
    {
        holder = new SceneObject($"Grass {ground.Tile.Coord}");
        foreach (var field in fields.Values)
            holder.Add(field);
        holder.SetParent(parent, keepWorldPose: false);
    }

    public void Destroy() => holder?.Destroy();

    public void Grow(in DrawInstance patch)
    {
        var random = new SeededRandom((uint)(StableHash.Of(patch.Position.X) * 31 + StableHash.Of(patch.Position.Z)) | 1);
        for (var i = 0; i < TuftsOfPatch; i++)
        {
            var place = patch.Position + new Vector3(random.Spread(Spread), 0, random.Spread(Spread));
            var (color, cover) = ground.ColorAt(place.X, place.Z);
            if (random.Next() > cover * 1.25f)
                continue;
            place.Y = ground.HeightAt(place.X, place.Z);
            if (cuts.Contains(place))
                continue;
            // Now and then something else than blades: a flower, a seed head.
            var mesh = patch.Lods[patch.Lods.Count > 1 && random.Next() < 0.085f ? 1 + random.Below(patch.Lods.Count - 1) : 0];
            var isBlades = mesh == patch.Lods[0];
            var scale = random.Between(0.8f, 1.25f) * (isBlades ? 0.55f + 0.45f * cover : 1);
            FieldOf(mesh).Add(new(place, scale, random.Next() * 360, isBlades ? color * (1.03f * (1 + random.Spread(0.06f))) : null));
        }
    }

    public void Cut(DrawInstanceRemover remover)
    {
        var rect = ground.Tile.Rect;
        var (place, radius) = (remover.Position, remover.Radius);
        if (place.X + radius < rect.X - Spread || place.X - radius > rect.EndX + Spread || place.Z + radius < rect.Z - Spread || place.Z - radius > rect.EndZ + Spread)
            return;
        foreach (var field in fields.Values)
            for (var i = 0; i < field.Count; i++)
                if (Vector3.DistanceSquared(field[i].Position, place) < radius * radius)
                    field.SetVisible(i, false);
    }

    private InstanceField FieldOf(Mesh mesh)
    {
        if (!fields.TryGetValue(mesh, out var field))
            fields.Add(mesh, field = new() { Mesh = mesh, Farthest = Farthest, CastsShadow = false, IsReflected = false, MayThinOut = true });
        return field;
    }
}
