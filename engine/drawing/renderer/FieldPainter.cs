using System.Numerics;
using System.Runtime.InteropServices;

namespace Drelan.Engine;

/// <summary>Draws instance fields, with one call for each visible mesh and level of detail.</summary>
internal sealed unsafe class FieldPainter(GpuMeshes meshes, Quality quality, LightingDetail lighting) : IDisposable
{
    private const uint FirstAttribute = 3;

    /// <summary>
    /// Height in metres above which a plant of a field that may thin out can hide the <see cref="Camera.Subject"/>, as a young tree does.
    /// Grass is lower, and never dissolves, as that takes more time.
    /// </summary>
    private const float LowestDissolving = 1.2f;

    /// <summary>
    /// The shaders in the order of <see cref="PieceLight"/>, and last the one for plants that dissolve, see <see cref="Camera.Subject"/>.
    /// </summary>
    private readonly Look[] looks =
    [
        new(new("world.vert", "world.frag", quality.Plain)),
        new(new("world.vert", "world.frag", quality.Plain, "LAMPLESS")),
        new(new("world.vert", "world.frag", quality.Plain, "FAR")),
        new(new("world.vert", "world.frag", quality.Plain, "DISSOLVES")),
    ];

    private readonly StreamBuffer<FieldInstance> stream = new();
    private readonly List<Seen> seen = [];

    public void Draw(List<InstanceField> fields, RenderView view, uint shadows)
    {
        stream.Clear();
        foreach (var look in looks)
            look.Calls.Clear();
        var all = CollectionsMarshal.AsSpan(fields);
        for (int first = 0, end; first < all.Length; first = end)
        {
            for (end = first + 1; end < all.Length && AreAlike(all[first], all[end]);)
                end++;
            if (IsWanted(all[first], view))
                Collect(all[first..end], view);
        }
        if (stream.Count == 0)
            return;
        stream.Upload();
        foreach (var look in looks)
            Draw(look, view, shadows);
        Gl.Enable(GlName.FaceCulling);
    }

    public void Dispose()
    {
        foreach (var look in looks)
            look.Shader.Dispose();
        stream.Dispose();
    }

    private static bool AreAlike(InstanceField a, InstanceField b) =>
        a.Mesh == b.Mesh && a.Farthest == b.Farthest && a.MayThinOut == b.MayThinOut
        && a.CastsShadow == b.CastsShadow && a.IsReflected == b.IsReflected && a.SceneObject.Layer == b.SceneObject.Layer;

    private bool IsWanted(InstanceField field, RenderView view) => view.Kind switch
    {
        ViewKind.Sun => field.CastsShadow,
        ViewKind.Mirror => field.IsReflected,
        _ => true,
    } && view.Sees(field.SceneObject) && meshes.IsKnown(field.Mesh);

    private void Draw(Look look, RenderView view, uint shadows)
    {
        if (look.Calls.Count == 0)
            return;
        var program = look.Shader.Use(view, shadows);
        program.Set("faded", 0f);
        program.Set("subject", view.Subject ?? default);
        // In previews, the channel of the outline mask tells which pixels are covered.
        float? outline = view.Kind == ViewKind.Preview ? 1 : null;
        foreach (var call in look.Calls)
            Draw(call, program, outline);
        quality.BeginWork();
    }

    private void Draw(in Call call, ShaderProgram program, float? outline)
    {
        if (call.Mesh.TwoSided)
            Gl.Disable(GlName.FaceCulling);
        else
            Gl.Enable(GlName.FaceCulling);
        program.Set("outlineMask", outline ?? call.Mesh.Outline);
        program.Set("farthest", call.Farthest);
        program.Set("cleared", RenderView.ClearedOf(call.Mesh));
        call.Gpu.Bind();
        stream.Bind();
        for (var part = 0u; part < 2; part++)
        {
            GpuMesh.Attribute(
                FirstAttribute + part, 4, GlName.Float, false, FieldInstance.Size, call.First * FieldInstance.Size + (int)part * 16);
            Gl.VertexAttribDivisor(FirstAttribute + part, 1);
        }
        call.Gpu.DrawMany(call.Count);
    }

    private void Collect(ReadOnlySpan<InstanceField> alike, RenderView view)
    {
        var field = alike[0];
        var data = field.Mesh.Data;
        var farthest = field.Farthest * (field.MayThinOut ? quality.GrassDistance : 1);
        seen.Clear();
        foreach (var one in alike)
            FindCells(one, view, data.Radius + data.Centre.Length(), farthest);
        if (seen.Count == 0)
            return;
        var thinning = new Thinning(field.MayThinOut ? quality.GrassShare : 1, farthest);
        var near = 0f;
        for (var level = view.FinestOf(field.Mesh, quality); near < farthest; level++)
        {
            var far = MathF.Min(view.EndOf(field.Mesh, level, quality), farthest);
            foreach (var look in looks)
                look.Instances.Clear();
            foreach (var cell in seen)
                if (cell.Far >= near && cell.Near < far)
                    Copy(cell, near, far, view, data, thinning);
            foreach (var look in looks)
                if (look.Instances.Count > 0 && meshes.Find(field.Mesh, level) is { } gpu)
                {
                    look.Calls.Add(new(field.Mesh, gpu, stream.Count, look.Instances.Count, farthest));
                    stream.Add(CollectionsMarshal.AsSpan(look.Instances));
                }
            near = far;
        }
    }

    private void FindCells(InstanceField field, RenderView view, float reach, float farthest)
    {
        var dissolves = !field.MayThinOut || field.Mesh.Data.High.Y > LowestDissolving;
        foreach (var cell in field.Cells)
        {
            if (!cell.Settle())
                continue;
            var radius = cell.Radius + reach * cell.LargestScale;
            var away = Vector3.Distance(cell.Centre, view.Eye);
            if (away - cell.Radius < farthest && view.Frustum.Touches(cell.Centre, radius)
                && !view.Occlusion.Hides(cell.Centre, new Vector3(radius)))
                seen.Add(new(
                    cell, away - cell.Radius, away + cell.Radius, dissolves && view.IsHiddenBy(cell.Centre, radius),
                    view.Occlusion.IsEmpty && view.Frustum.Holds(cell.Centre, radius),
                    looks[(int)lighting.LightOf(cell.Centre, radius, view)]));
        }
    }

    private void Copy(in Seen seenCell, float near, float far, RenderView view, MeshData data, Thinning thinning)
    {
        var all = seenCell.Cell.Shown;
        var (everywhere, here) = (thinning.CountEverywhere(all.Length), thinning.CountAt(seenCell.Near, all.Length));
        Copy(seenCell, all[..everywhere], near, far, view, data);
        var reach = data.Radius + data.Centre.Length();
        for (var i = everywhere; i < here; i++)
            if (Vector3.Distance(all[i].Position, view.Eye) is var away && away >= near && away < far
                && thinning.ScaleOf(i, all.Length, away) is > 0 and var scale
                && view.Frustum.Touches(all[i].Position, reach * all[i].Scale))
                LookOf(all[i], seenCell, view, data).Instances.Add(all[i].Scaled(scale));
    }

    private void Copy(in Seen seenCell, ReadOnlySpan<FieldInstance> instances, float near, float far, RenderView view, MeshData data)
    {
        if (seenCell.Near >= near && seenCell.Far < far && !seenCell.MayHide && seenCell.IsWhole)
        {
            seenCell.Look.Instances.AddRange(instances);
            return;
        }
        // The middle of the shape may lie beside the instance's position.
        var offset = new Vector2(data.Centre.X, data.Centre.Z).Length();
        var (reach, aside) = (data.Radius + offset, offset + new Vector2(data.High.X - data.Low.X, data.High.Z - data.Low.Z).Length() / 2);
        var (nearSquare, farSquare) = (near * near, far * far);
        foreach (ref readonly var instance in instances)
        {
            if (Vector3.DistanceSquared(instance.Position, view.Eye) is var square && (square < nearSquare || square >= farSquare))
                continue;
            var middle = MiddleOf(instance, data);
            if (!seenCell.IsWhole && (!view.Frustum.Touches(middle, reach * instance.Scale)
                || view.Occlusion.Hides(middle, new Vector3(aside, (data.High.Y - data.Low.Y) / 2, aside) * instance.Scale)))
                continue;
            LookOf(instance, seenCell, view, data).Instances.Add(instance);
        }
    }

    private Look LookOf(in FieldInstance instance, in Seen seenCell, RenderView view, MeshData data) =>
        seenCell.MayHide && view.IsHiddenBy(MiddleOf(instance, data), data.Radius * instance.Scale) ? looks[^1] : seenCell.Look;

    private static Vector3 MiddleOf(in FieldInstance instance, MeshData data) =>
        instance.Position + Vector3.UnitY * (data.Centre.Y * instance.Scale);

    private readonly record struct Call(Mesh Mesh, GpuMesh Gpu, int First, int Count, float Farthest);

    /// <param name="Near">Distance to the nearest instance in metres, or less.</param>
    /// <param name="MayHide">Whether some instances may hide the <see cref="Camera.Subject"/>.</param>
    /// <param name="IsWhole">Whether all instances are in view and nothing hides any of them.</param>
    private readonly record struct Seen(FieldCell Cell, float Near, float Far, bool MayHide, bool IsWhole, Look Look);

    /// <summary>A shader and everything that it has to draw.</summary>
    private sealed record Look(WorldShader Shader)
    {
        public List<Call> Calls { get; } = [];

        /// <summary>Instances of the mesh and level that are being collected.</summary>
        public List<FieldInstance> Instances { get; } = [];
    }
}
