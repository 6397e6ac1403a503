using System.Runtime.InteropServices;

namespace Drelan.Engine;

/// <summary>Draws the ground. All tiles of one fineness share the list of their triangles.</summary>
internal sealed unsafe class TerrainPainter(WorldShader shader, Quality quality) : IDisposable
{
    private readonly Dictionary<TerrainSurface, Tile> tiles = [];
    private readonly Dictionary<int, Triangles> triangles = [];

    public void Draw(List<TerrainSurface> surfaces, Sight sight, uint shadows)
    {
        if (surfaces.Count == 0)
            return;
        var program = shader.Use(sight, shadows);
        program.Set("isGround", 1f);
        program.Set("outlineMask", 0f);
        program.Set("farthest", 1e9f);
        Gl.VertexAttrib4f(4, 0, 1, 1, 1);
        foreach (var surface in surfaces)
        {
            var corner = surface.Transform.Position;
            if (surface.Samples == 0 || !sight.Sees(surface.SceneObject) || !sight.Frustum.Touches(corner + surface.Centre, surface.Radius))
                continue;
            var tile = Find(surface);
            Gl.BindVertexArray(tile.VertexArray);
            Gl.VertexAttrib4f(3, corner.X, corner.Y, corner.Z, 1);
            Gl.DrawElements(GlName.Triangles, tile.Count, GlName.UnsignedShort, 0);
        }
    }

    /// <summary>Frees the tiles that are gone.</summary>
    public void Tidy(List<TerrainSurface> surfaces)
    {
        if (tiles.Count <= surfaces.Count)
            return;
        foreach (var gone in tiles.Keys.Except(surfaces).ToArray())
        {
            Free(tiles[gone]);
            tiles.Remove(gone);
        }
    }

    public void Dispose()
    {
        foreach (var tile in tiles.Values)
            Free(tile);
        foreach (var (buffer, _) in triangles.Values)
            Gl.DeleteBuffers(1, &buffer);
    }

    private Tile Find(TerrainSurface surface)
    {
        ref var tile = ref CollectionsMarshal.GetValueRefOrAddDefault(tiles, surface, out var known);
        if (known && !surface.IsChanged)
            return tile;
        if (!known)
            tile = Create(surface);
        surface.IsChanged = false;
        Gl.BindBuffer(GlName.VertexBuffer, tile.Buffer);
        fixed (void* first = surface.Vertices)
            Gl.BufferData(GlName.VertexBuffer, surface.Vertices.Length * MeshVertex.Size, first, GlName.StaticDraw);
        return tile;
    }

    private Tile Create(TerrainSurface surface)
    {
        var (indices, count) = TrianglesOf(surface.Samples);
        uint array, buffer;
        Gl.GenVertexArrays(1, &array);
        Gl.GenBuffers(1, &buffer);
        Gl.BindVertexArray(array);
        Gl.BindBuffer(GlName.IndexBuffer, indices);
        Gl.BindBuffer(GlName.VertexBuffer, buffer);
        GpuMesh.DescribeMeshVertex();
        return new(array, buffer, count);
    }

    private Triangles TrianglesOf(int samples)
    {
        if (triangles.TryGetValue(samples, out var known))
            return known;
        var indices = TerrainTriangles.Make(samples, quality.Plain && samples % 2 == 1 ? 2 : 1);
        uint buffer;
        Gl.GenBuffers(1, &buffer);
        Gl.BindVertexArray(0);
        Gl.BindBuffer(GlName.IndexBuffer, buffer);
        fixed (void* first = indices)
            Gl.BufferData(GlName.IndexBuffer, indices.Length * sizeof(ushort), first, GlName.StaticDraw);
        return triangles[samples] = new(buffer, indices.Length);
    }

    private static void Free(Tile tile)
    {
        var (array, buffer, _) = tile;
        Gl.DeleteVertexArrays(1, &array);
        Gl.DeleteBuffers(1, &buffer);
    }

    private readonly record struct Tile(uint VertexArray, uint Buffer, int Count);

    private readonly record struct Triangles(uint Buffer, int Count);
}
