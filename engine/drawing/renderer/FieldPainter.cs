using System.Numerics;
using System.Runtime.InteropServices;

namespace Drelan.Engine;

/// <summary>Draws instance fields: one call for each kind and level of detail that is seen.</summary>
internal sealed unsafe class FieldPainter(GpuMeshes meshes, Quality quality, Distance distance) : IDisposable
{
    private const uint FirstAttribute = 3;

    private readonly WorldShader shader = new("world.vert", "world.frag", quality.Plain);
    private readonly WorldShader dissolving = new("world.vert", "world.frag", quality.Plain, "DISSOLVES");
    private readonly WorldShader far = new("world.vert", "world.frag", quality.Plain, quality.Plain ? "FAR" : "");
    private readonly StreamBuffer<FieldInstance> stream = new();
    private readonly List<Call> calls = [];
    private readonly List<Call> dissolvingCalls = [];
    private readonly List<Call> farCalls = [];
    private readonly List<FieldInstance> hiding = [];
    private readonly List<FieldInstance> distant = [];
    private readonly List<Seen> seen = [];

    public void Draw(List<InstanceField> fields, Sight sight, uint shadows)
    {
        stream.Clear();
        calls.Clear();
        dissolvingCalls.Clear();
        farCalls.Clear();
        var all = CollectionsMarshal.AsSpan(fields);
        for (int first = 0, end; first < all.Length; first = end)
        {
            for (end = first + 1; end < all.Length && AreAlike(all[first], all[end]);)
                end++;
            if (IsWanted(all[first], sight))
                Collect(all[first..end], sight);
        }
        if (stream.Count == 0)
            return;
        stream.Upload();
        Draw(calls, shader, sight, shadows);
        Draw(farCalls, far, sight, shadows);
        Draw(dissolvingCalls, dissolving, sight, shadows);
        Gl.Enable(GlName.FaceCulling);
    }

    public void Dispose()
    {
        shader.Dispose();
        dissolving.Dispose();
        far.Dispose();
        stream.Dispose();
    }

    private static bool AreAlike(InstanceField a, InstanceField b) => a.Mesh == b.Mesh && a.Farthest == b.Farthest && a.MayThinOut == b.MayThinOut
        && a.CastsShadow == b.CastsShadow && a.IsReflected == b.IsReflected && a.SceneObject.Layer == b.SceneObject.Layer;

    private bool IsWanted(InstanceField field, Sight sight) => sight.Kind switch
    {
        SightKind.Sun => field.CastsShadow,
        SightKind.Mirror => field.IsReflected,
        _ => true,
    } && sight.Sees(field.SceneObject) && meshes.IsKnown(field.Mesh);

    private void Draw(List<Call> some, WorldShader with, Sight sight, uint shadows)
    {
        if (some.Count == 0)
            return;
        var program = with.Use(sight, shadows);
        program.Set("faded", 0f);
        program.Set("subject", sight.Subject ?? default);
        // In previews the same channel tells what is covered.
        float? outline = sight.Kind == SightKind.Preview ? 1 : null;
        foreach (var call in some)
            Draw(call, program, outline);
    }

    private void Draw(in Call call, ShaderProgram program, float? outline)
    {
        if (call.Mesh.TwoSided)
            Gl.Disable(GlName.FaceCulling);
        else
            Gl.Enable(GlName.FaceCulling);
        program.Set("outlineMask", outline ?? call.Mesh.Outline);
        program.Set("farthest", call.Farthest);
        call.Gpu.Bind();
        stream.Bind();
        for (var part = 0u; part < 2; part++)
        {
            GpuMesh.Attribute(FirstAttribute + part, 4, GlName.Float, false, FieldInstance.Size, call.First * FieldInstance.Size + (int)part * 16);
            Gl.VertexAttribDivisor(FirstAttribute + part, 1);
        }
        call.Gpu.DrawMany(call.Count);
    }

    private void Collect(ReadOnlySpan<InstanceField> alike, Sight sight)
    {
        var field = alike[0];
        var data = field.Mesh.Data;
        var farthest = field.Farthest * (field.MayThinOut ? quality.GrassDistance : 1);
        seen.Clear();
        foreach (var one in alike)
            FindCells(one, sight, data.Radius + data.Centre.Length(), farthest);
        if (seen.Count == 0)
            return;
        var thinning = new Thinning(field.MayThinOut ? quality.GrassShare : 1, farthest);
        var (least, coarsest) = sight.LevelsOf(field.Mesh, quality);
        for (var level = least; level <= coarsest; level++)
        {
            var near = level == least ? 0 : field.Mesh.DetailDistances[level - 1] * quality.DetailDistance;
            var far = level == coarsest ? farthest : field.Mesh.DetailDistances[level] * quality.DetailDistance;
            var first = stream.Count;
            hiding.Clear();
            distant.Clear();
            foreach (var cell in seen)
                if (cell.Far >= near && cell.Near < far)
                    Copy(cell, near, far, sight, data, thinning);
            var count = stream.Count - first;
            stream.Add(CollectionsMarshal.AsSpan(hiding));
            stream.Add(CollectionsMarshal.AsSpan(distant));
            if (count + hiding.Count + distant.Count == 0 || meshes.Find(field.Mesh, level) is not { } gpu)
                continue;
            if (count > 0)
                calls.Add(new(field.Mesh, gpu, first, count, farthest));
            if (hiding.Count > 0)
                dissolvingCalls.Add(new(field.Mesh, gpu, first + count, hiding.Count, farthest));
            if (distant.Count > 0)
                farCalls.Add(new(field.Mesh, gpu, first + count + hiding.Count, distant.Count, farthest));
        }
    }

    private void FindCells(InstanceField field, Sight sight, float reach, float farthest)
    {
        foreach (var cell in field.Cells)
        {
            if (!cell.Settle())
                continue;
            var radius = cell.Radius + reach * cell.LargestScale;
            var away = Vector3.Distance(cell.Centre, sight.Eye);
            if (away - cell.Radius < farthest && sight.Frustum.Touches(cell.Centre, radius))
                seen.Add(new(
                    cell, away - cell.Radius, away + cell.Radius, !field.MayThinOut && sight.IsHiddenBy(cell.Centre, radius),
                    sight.Frustum.Holds(cell.Centre, radius), distance.IsFar(cell.Centre, radius, sight)));
        }
    }

    private void Copy(in Seen seenCell, float near, float far, Sight sight, MeshData data, Thinning thinning)
    {
        var all = seenCell.Cell.Shown;
        var everywhere = thinning.Everywhere(all.Length);
        Copy(seenCell, all[..everywhere], near, far, sight, data);
        var reach = data.Radius + data.Centre.Length();
        for (var i = everywhere; i < thinning.At(seenCell.Near, all.Length); i++)
            if (Vector3.Distance(all[i].Position, sight.Eye) is var away && away >= near && away < far
                && thinning.ScaleOf(i, all.Length, away) is > 0 and var scale && sight.Frustum.Touches(all[i].Position, reach * all[i].Scale))
                stream.Add(all[i].Scaled(scale));
    }

    private void Copy(in Seen seenCell, ReadOnlySpan<FieldInstance> instances, float near, float far, Sight sight, MeshData data)
    {
        if (seenCell.Near >= near && seenCell.Far < far && !seenCell.MayHide && seenCell.IsWhole)
        {
            if (seenCell.IsFar)
                distant.AddRange(instances);
            else
                stream.Add(instances);
            return;
        }
        // The shape may stand aside of its place.
        var reach = data.Radius + new Vector2(data.Centre.X, data.Centre.Z).Length();
        var (nearSquare, farSquare) = (near * near, far * far);
        foreach (ref readonly var instance in instances)
        {
            if (Vector3.DistanceSquared(instance.Position, sight.Eye) is var square && (square < nearSquare || square >= farSquare))
                continue;
            var middle = instance.Position + Vector3.UnitY * (data.Centre.Y * instance.Scale);
            if (!seenCell.IsWhole && !sight.Frustum.Touches(middle, reach * instance.Scale))
                continue;
            if (seenCell.IsFar)
                distant.Add(instance);
            else if (seenCell.MayHide && sight.IsHiddenBy(middle, data.Radius * instance.Scale))
                hiding.Add(instance);
            else
                stream.Add(instance);
        }
    }

    private readonly record struct Call(Mesh Mesh, GpuMesh Gpu, int First, int Count, float Farthest);

    /// <param name="Near">Metres to the nearest instance, or less.</param>
    /// <param name="MayHide">Some of them may hide what the picture is about.</param>
    /// <param name="IsWhole">All of them are in the picture.</param>
    /// <param name="IsFar">See <see cref="Distance"/>.</param>
    private readonly record struct Seen(FieldCell Cell, float Near, float Far, bool MayHide, bool IsWhole, bool IsFar);
}
