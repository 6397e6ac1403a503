using System.Numerics;
using System.Runtime.InteropServices;

namespace Drelan.Engine;

/// <summary>Draws the ground. All tiles with the same number of samples share the list of their triangles.</summary>
internal sealed unsafe class TerrainPainter(Quality quality, LightingDetail lighting) : IDisposable
{
    /// <summary>Distance in metres beyond which the ground is drawn with its coarsest triangles.</summary>
    private const float CoarseDistance = 100;

    /// <summary>Cells along each side that are drawn as one, from near to far.</summary>
    private static readonly int[] finenesses = [1, 2, 4];

    /// <summary>The shaders in the order of <see cref="PieceLight"/>.</summary>
    private readonly WorldShader[] shaders =
    [
        new("world.vert", "world.frag", quality.Plain, "GROUND"),
        new("world.vert", "world.frag", quality.Plain, "GROUND", "LAMPLESS"),
        new("world.vert", "world.frag", quality.Plain, "GROUND", "FAR"),
    ];

    private readonly List<Strip>[] strips = [[], [], []];
    private readonly Task<Texture>? grains = quality.Plain ? Task.Run(GroundGrain.Make) : null;
    private readonly Dictionary<TerrainSurface, Tile> tiles = [];
    private readonly Dictionary<int, Triangles> triangles = [];

    /// <summary>
    /// Parts along each side of a tile that can be left out one by one. Most of the ground near the viewer lies behind the camera, which
    /// costs a graphics card nothing, but software rendering much.
    /// </summary>
    private readonly int squares = quality.Plain ? TerrainSurface.Squares : 1;

    public void Draw(List<TerrainSurface> surfaces, RenderView view, uint shadows)
    {
        foreach (var some in strips)
            some.Clear();
        foreach (var surface in surfaces)
            if (surface.Samples > 0 && view.Sees(surface.SceneObject)
                && view.Frustum.Touches(surface.Transform.Position + surface.Centre, surface.Radius))
                Collect(surface, view);
        for (var light = 0; light < strips.Length; light++)
            if (strips[light].Count > 0)
                Draw(strips[light], shaders[light].Use(view, shadows));
    }

    private void Draw(List<Strip> some, ShaderProgram program)
    {
        program.Set("outlineMask", 0f);
        program.Set("farthest", 1e9f);
        if (grains is not null)
        {
            program.SetTexture("grains", 0, grains.Result.Id);
            program.Set("grainScale", 1f / GroundGrain.Size);
        }
        Gl.VertexAttrib4f(4, 0, 1, 1, 1);
        foreach (var (tile, corner, first, end) in some)
        {
            Gl.BindVertexArray(tile.VertexArray);
            Gl.VertexAttrib4f(3, corner.X, corner.Y, corner.Z, 1);
            Gl.DrawElements(
                GlName.Triangles, tile.Starts[end] - tile.Starts[first], GlName.UnsignedShort, tile.Starts[first] * sizeof(ushort));
        }
    }

    // Neighbouring squares with the same light and fineness are drawn in one call.
    private void Collect(TerrainSurface surface, RenderView view)
    {
        var (tile, corner) = (Find(surface), surface.Transform.Position);
        var side = surface.Size / squares;
        // Half a square and two cells more, as the cells can't always be shared out evenly.
        var half = side / 2 + 2 * surface.Size / surface.Samples;
        var radius = new Vector3(half, surface.HalfHeight, half).Length();
        var (first, light, fineness) = (0, PieceLight.Whole, -1);
        for (var square = 0; square <= squares * squares; square++)
        {
            var (row, column) = Math.DivRem(square, squares);
            var centre = corner + new Vector3((column + 0.5f) * side, surface.Centre.Y, (row + 0.5f) * side);
            var isSeen = row < squares && view.Frustum.Touches(centre, radius);
            var ownLight = isSeen ? lighting.LightOf(centre, radius, view) : PieceLight.Whole;
            var ownFineness = !isSeen ? -1
                : ownLight != PieceLight.Far ? UsesHalf(surface.Samples) && surface.IsRough(square) ? finenesses.Length : 0
                : Vector3.Distance(centre, view.Eye) < CoarseDistance ? 1 : 2;
            if (ownLight == light && ownFineness == fineness)
                continue;
            var start = fineness * squares * squares;
            if (fineness >= 0)
                strips[(int)light].Add(new(tile, corner, start + first, start + square));
            (first, light, fineness) = (square, ownLight, ownFineness);
        }
    }

    /// <summary>Frees the tiles whose surfaces are gone.</summary>
    public void FreeUnusedTiles(List<TerrainSurface> surfaces)
    {
        if (tiles.Count <= surfaces.Count)
            return;
        foreach (var gone in tiles.Keys.Except(surfaces).ToArray())
        {
            Free(gone, tiles[gone]);
            tiles.Remove(gone);
        }
    }

    public void Dispose()
    {
        foreach (var shader in shaders)
            shader.Dispose();
        grains?.Result.Dispose();
        foreach (var (surface, tile) in tiles)
            Free(surface, tile);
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
        Gl.BindBuffer(GlName.VertexBuffer, tile.Buffer);
        var (all, parts) = surface.Take();
        if (all.Length > 0)
        {
            fixed (void* first = all)
                Gl.BufferData(GlName.VertexBuffer, all.Length * MeshVertex.Size, first, GlName.StaticDraw);
            TerrainSurface.Recycle(all);
        }
        foreach (var part in parts)
            for (var row = 0; row < part.Rows; row++)
                fixed (void* first = part.Row(row))
                    Gl.BufferSubData(
                        GlName.VertexBuffer, ((part.Bottom + row) * surface.Samples + part.Left) * MeshVertex.Size,
                        part.Width * MeshVertex.Size, first);
        return tile;
    }

    /// <summary>
    /// Frees a tile. A surface that lives on, as when the quality changes, gets its corners back, as there is no other copy.
    /// </summary>
    private static void Free(TerrainSurface surface, Tile tile)
    {
        if (surface.IsAlive() && surface.Vertices.Length == 0)
        {
            var corners = new MeshVertex[surface.Samples * surface.Samples];
            Gl.BindBuffer(GlName.VertexBuffer, tile.Buffer);
            fixed (void* first = corners)
                Gl.GetBufferSubData(GlName.VertexBuffer, 0, corners.Length * MeshVertex.Size, first);
            surface.GiveBack(corners);
        }
        var (array, buffer, _) = tile;
        Gl.DeleteVertexArrays(1, &array);
        Gl.DeleteBuffers(1, &buffer);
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
        var (indices, starts) = TerrainTriangles.Make(
            samples, UsesHalf(samples) ? 2 : 1, squares, quality.Plain ? finenesses : [1]);
        uint buffer;
        Gl.GenBuffers(1, &buffer);
        // Not bound as an index buffer: strict drivers allow that for a vertex array only, and there is none yet.
        Gl.BindBuffer(GlName.VertexBuffer, buffer);
        fixed (void* first = indices)
            Gl.BufferData(GlName.VertexBuffer, indices.Length * sizeof(ushort), first, GlName.StaticDraw);
        return triangles[samples] = new(buffer, starts);
    }

    /// <summary>Whether even near ground is drawn with every second sample only, except where it is rough.</summary>
    private bool UsesHalf(int samples) => quality.Plain && samples % 2 == 1;

    private readonly record struct Tile(uint VertexArray, uint Buffer, int[] Starts);

    /// <summary>Neighbouring squares of a tile that are drawn in one call.</summary>
    private readonly record struct Strip(Tile Tile, Vector3 Corner, int First, int End);

    private readonly record struct Triangles(uint Buffer, int[] Starts);
}
