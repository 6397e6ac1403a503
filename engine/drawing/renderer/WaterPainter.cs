using System.Numerics;

namespace Drelan.Engine;

/// <summary>Draws ponds, and finds the height at which they mirror the world.</summary>
internal sealed unsafe class WaterPainter(Quality quality) : IDisposable
{
    private readonly ShaderProgram shader = new("world.vert", "water.frag", quality.Plain ? "PLAIN" : "");
    private readonly Dictionary<MeshData, GpuMesh> meshes = [];

    /// <summary>Returns the height of the nearest water in view, or null. All other water mirrors the world at the same height.</summary>
    public float? LevelInSight(List<WaterSurface> surfaces, RenderView view)
    {
        var (nearest, level) = (float.MaxValue, (float?)null);
        foreach (var water in surfaces)
            if (water.Data is { Triangles: > 0 } data && IsSeen(water, data, view)
                && Vector3.Distance(view.Eye, water.Transform.Position + data.Centre) - data.Radius is var away && away < nearest)
                (nearest, level) = (away, water.Transform.Position.Y);
        return level;
    }

    /// <param name="clear">See <see cref="Renderer.ClearWater"/>.</param>
    /// <param name="mirror">Texture of what the water mirrors, see water.frag, or 0 for the colours of the sky alone.</param>
    public void Draw(List<WaterSurface> surfaces, Vector4 clear, RenderView view, uint shadows, uint mirror)
    {
        if (surfaces.Count == 0)
            return;
        shader.Use();
        shader.SetTexture("shadowMap", 1, shadows);
        shader.SetTexture("reflection", 2, mirror);
        shader.Set("hasReflection", mirror == 0 ? 0f : 1f);
        shader.Set("farthest", 1e9f);
        shader.Set("clearWater", clear);
        Gl.Disable(GlName.FaceCulling);
        Gl.VertexAttrib4f(4, 0, 1, 1, 1);
        foreach (var water in surfaces)
        {
            if (water.Data is not { Triangles: > 0 } data || !IsSeen(water, data, view))
                continue;
            if (!meshes.TryGetValue(data, out var gpu))
                meshes[data] = gpu = GpuMesh.Of(data.Shape);
            gpu.Bind();
            Gl.VertexAttrib4f(3, 0, water.Transform.Position.Y, 0, 1);
            gpu.Draw();
        }
        Gl.Enable(GlName.FaceCulling);
    }

    /// <summary>Frees the meshes whose surfaces are gone.</summary>
    public void FreeUnusedMeshes(List<WaterSurface> surfaces)
    {
        if (meshes.Count <= surfaces.Count)
            return;
        foreach (var gone in meshes.Keys.Except(surfaces.Select(water => water.Data)).OfType<MeshData>().ToArray())
        {
            meshes[gone].Dispose();
            meshes.Remove(gone);
        }
    }

    public void Dispose()
    {
        shader.Dispose();
        foreach (var mesh in meshes.Values)
            mesh.Dispose();
    }

    private static bool IsSeen(WaterSurface water, MeshData data, RenderView view) =>
        view.Sees(water.SceneObject) && view.Frustum.Touches(data.Centre with { Y = water.Transform.Position.Y }, data.Radius);
}
