using System.Numerics;
using System.Runtime.InteropServices;

namespace Drelan.Engine;

/// <summary>Draws the ground. All tiles of one fineness share the list of their triangles.</summary>
internal sealed unsafe class TerrainPainter(Quality quality, Distance distance) : IDisposable
{
    private readonly WorldShader shader = new("world.vert", "world.frag", quality.Plain, "GROUND");
    private readonly WorldShader far = new("world.vert", "world.frag", quality.Plain, "GROUND", "FAR");
    private readonly Texture? grains = quality.Plain ? GroundGrain.Make() : null;
    private readonly Dictionary<TerrainSurface, Tile> tiles = [];
    private readonly Dictionary<int, Triangles> triangles = [];

    /// <summary>
    /// Parts of a tile that are drawn or left out, along each side. Most of the ground around the viewer lies behind him, which
    /// costs a graphics card nothing, but a processor much.
    /// </summary>
    private readonly int squares = quality.Plain ? 8 : 1;

    public void Draw(List<TerrainSurface> surfaces, Sight sight, uint shadows)
    {
        if (surfaces.Count == 0)
            return;
        Draw(surfaces, sight, shadows, isFar: false);
        if (quality.Plain && sight.Kind == SightKind.Eye)
            Draw(surfaces, sight, shadows, isFar: true);
    }

    private void Draw(List<TerrainSurface> surfaces, Sight sight, uint shadows, bool isFar)
    {
        var program = (isFar ? far : shader).Use(sight, shadows);
        program.Set("outlineMask", 0f);
        program.Set("farthest", 1e9f);
        if (grains is not null)
        {
            program.SetTexture("grains", 0, grains.Id);
            program.Set("grainScale", 1f / GroundGrain.Size);
        }
        Gl.VertexAttrib4f(4, 0, 1, 1, 1);
        foreach (var surface in surfaces)
        {
            var corner = surface.Transform.Position;
            if (surface.Samples == 0 || !sight.Sees(surface.SceneObject) || !sight.Frustum.Touches(corner + surface.Centre, surface.Radius))
                continue;
            var tile = Find(surface);
            Gl.BindVertexArray(tile.VertexArray);
            Gl.VertexAttrib4f(3, corner.X, corner.Y, corner.Z, 1);
            DrawSeen(tile.Starts, surface, corner, sight, isFar);
        }
    }

    // Neighbours go together in one call.
    private void DrawSeen(int[] starts, TerrainSurface surface, Vector3 corner, Sight sight, bool isFar)
    {
        var side = surface.Size / squares;
        // Two cells more than half a square, as the cells can't always be shared out evenly.
        var half = side / 2 + 2 * surface.Size / surface.Samples;
        var radius = new Vector3(half, surface.HalfHeight, half).Length();
        var first = -1;
        for (var square = 0; square <= squares * squares; square++)
        {
            var (row, column) = Math.DivRem(square, squares);
            var centre = corner + new Vector3((column + 0.5f) * side, surface.Centre.Y, (row + 0.5f) * side);
            var isSeen = row < squares && sight.Frustum.Touches(centre, radius) && distance.IsFar(centre, radius, sight) == isFar;
            if (isSeen && first < 0)
                first = square;
            if (isSeen || first < 0)
                continue;
            Gl.DrawElements(GlName.Triangles, starts[square] - starts[first], GlName.UnsignedShort, starts[first] * sizeof(ushort));
            first = -1;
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
        shader.Dispose();
        far.Dispose();
        grains?.Dispose();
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
        var (indices, starts) = TrianglesOf(surface.Samples);
        uint array, buffer;
        Gl.GenVertexArrays(1, &array);
        Gl.GenBuffers(1, &buffer);
        Gl.BindVertexArray(array);
        Gl.BindBuffer(GlName.IndexBuffer, indices);
        Gl.BindBuffer(GlName.VertexBuffer, buffer);
        GpuMesh.DescribeMeshVertex();
        return new(array, buffer, starts);
    }

    private Triangles TrianglesOf(int samples)
    {
        if (triangles.TryGetValue(samples, out var known))
            return known;
        var (indices, starts) = TerrainTriangles.Make(samples, quality.Plain && samples % 2 == 1 ? 2 : 1, squares);
        uint buffer;
        Gl.GenBuffers(1, &buffer);
        Gl.BindVertexArray(0);
        Gl.BindBuffer(GlName.IndexBuffer, buffer);
        fixed (void* first = indices)
            Gl.BufferData(GlName.IndexBuffer, indices.Length * sizeof(ushort), first, GlName.StaticDraw);
        return triangles[samples] = new(buffer, starts);
    }

    private static void Free(Tile tile)
    {
        var (array, buffer, _) = tile;
        Gl.DeleteVertexArrays(1, &array);
        Gl.DeleteBuffers(1, &buffer);
    }

    private readonly record struct Tile(uint VertexArray, uint Buffer, int[] Starts);

    private readonly record struct Triangles(uint Buffer, int[] Starts);
}
