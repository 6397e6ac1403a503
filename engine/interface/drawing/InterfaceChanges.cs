using System.Numerics;

namespace Drelan.Engine;

/// <summary>Compares the interface with the last frame and finds the area that has changed.</summary>
internal sealed class InterfaceChanges
{
    private readonly List<(Texture Texture, int Version)> textures = [];
    private readonly List<(Texture Texture, int Version)> texturesBefore = [];
    private QuadVertex[] before = [];
    private int count;
    private Vector2 low;
    private Vector2 high;

    /// <param name="changed">Whether the quads may have changed since the last call. Textures are always checked.</param>
    /// <returns>The changed area in pixels from the upper left, with y pointing down. Empty if nothing has changed.</returns>
    public Rect Find(QuadBatch batch, bool changed)
    {
        (low, high) = (new(float.MaxValue), new(float.MinValue));
        if (changed)
            CompareQuads(batch.Vertices);
        CompareTextures(batch);
        return high.X < low.X ? default : Rect.Between(Vector2.Max(low, default), Vector2.Max(high, default));
    }

    private void CompareQuads(ReadOnlySpan<QuadVertex> now)
    {
        var old = before.AsSpan(0, count);
        var (start, end) = (0, 0);
        var shorter = Math.Min(now.Length, old.Length);
        while (start < shorter && now[start] == old[start])
            start++;
        start -= start % 4;
        while (end < shorter - start && now[^(end + 1)] == old[^(end + 1)])
            end++;
        end -= end % 4;
        if (now.Length == old.Length)
        {
            for (var i = start; i < now.Length - end; i += 4)
                if (!now.Slice(i, 4).SequenceEqual(old.Slice(i, 4)))
                {
                    Include(now.Slice(i, 4));
                    Include(old.Slice(i, 4));
                }
        }
        else
        {
            Include(now[start..^end]);
            Include(old[start..^end]);
        }
        if (before.Length < now.Length)
            before = new QuadVertex[now.Length * 2];
        now.CopyTo(before);
        count = now.Length;
    }

    private void CompareTextures(QuadBatch batch)
    {
        textures.Clear();
        for (var i = 0; i < batch.Parts.Count; i++)
        {
            var (start, texture) = batch.Parts[i];
            if (texture is null)
                continue;
            var state = (texture, texture.IsDisposed ? -1 : texture.Version);
            textures.Add(state);
            if (!texturesBefore.Contains(state))
                Include(batch.Vertices[start..(i + 1 < batch.Parts.Count ? batch.Parts[i + 1].Start : batch.Count)]);
        }
        texturesBefore.Clear();
        texturesBefore.AddRange(textures);
    }

    private void Include(ReadOnlySpan<QuadVertex> corners)
    {
        foreach (ref readonly var corner in corners)
            (low, high) = (Vector2.Min(low, corner.Position), Vector2.Max(high, corner.Position));
    }
}
