using System.Numerics;

namespace Drelan.Engine;

/// <summary>Draws <see cref="MeshRenderer"/>s: one call for each mesh and level of detail, however many pieces there are.</summary>
internal sealed unsafe class PiecePainter(GpuMeshes meshes, Quality quality) : IDisposable
{
    private const uint FirstAttribute = 3;

    private readonly WorldShader shader = new("world.vert", "world.frag", quality.Plain, "PIECES");
    private readonly StreamBuffer<PieceInstance> stream = new();
    private readonly List<Call> calls = [];

    public int Calls => calls.Count;

    public void Draw(PieceStore store, Sight sight, uint shadows, bool faded = false)
    {
        stream.Clear();
        calls.Clear();
        foreach (var batch in store.Batches)
            if (batch.Pieces.Count > 0 && meshes.IsKnown(batch.Mesh))
                Collect(batch, sight, faded);
        if (calls.Count == 0)
            return;
        stream.Upload();
        var program = shader.Use(sight, shadows);
        program.Set("faded", faded ? 1f : 0f);
        // In previews the same channel tells what is covered.
        float? outline = sight.Kind == SightKind.Preview ? 1 : null;
        foreach (var call in calls)
            if (faded)
                DrawFaded(call, program);
            else
                Draw(call, program, outline);
        Gl.Enable(GlName.FaceCulling);
    }

    public void Dispose()
    {
        shader.Dispose();
        stream.Dispose();
    }

    // First depth alone, then colour where it is nearest: no inner faces shine through.
    private void DrawFaded(in Call call, ShaderProgram program)
    {
        Gl.ColorMask(0, 0, 0, 0);
        Draw(call, program);
        Gl.ColorMask(1, 1, 1, 1);
        Draw(call, program);
    }

    private void Draw(in Call call, ShaderProgram program, float? outline = null)
    {
        if (call.Mesh.TwoSided)
            Gl.Disable(GlName.FaceCulling);
        else
            Gl.Enable(GlName.FaceCulling);
        program.Set("outlineMask", outline ?? call.Mesh.Outline);
        call.Gpu.Bind();
        stream.Bind();
        for (var part = 0u; part < 4; part++)
        {
            GpuMesh.Attribute(FirstAttribute + part, 4, GlName.Float, false, PieceInstance.Size, call.First * PieceInstance.Size + (int)part * 16);
            Gl.VertexAttribDivisor(FirstAttribute + part, 1);
        }
        call.Gpu.DrawMany(call.Count);
    }

    private void Collect(PieceBatch batch, Sight sight, bool faded)
    {
        var (least, coarsest) = sight.LevelsOf(batch.Mesh, quality);
        for (var level = least; level <= coarsest; level++)
        {
            var near = level == least ? 0 : batch.Mesh.DetailDistances[level - 1] * quality.DetailDistance;
            var far = level == coarsest ? float.MaxValue : batch.Mesh.DetailDistances[level] * quality.DetailDistance;
            var first = stream.Count;
            Copy(batch, sight, faded, near, far);
            if (stream.Count > first && meshes.Find(batch.Mesh, level) is { } gpu)
                calls.Add(new(batch.Mesh, gpu, first, stream.Count - first));
        }
    }

    private void Copy(PieceBatch batch, Sight sight, bool faded, float near, float far)
    {
        var pieces = batch.Pieces;
        var balls = batch.Balls;
        var instances = batch.Instances;
        for (var i = 0; i < balls.Length; i++)
        {
            var ball = balls[i];
            var centre = new Vector3(ball.X, ball.Y, ball.Z);
            var away = Vector3.Distance(centre, sight.Eye);
            if (away < near || away >= far || !sight.Frustum.Touches(centre, ball.W))
                continue;
            var piece = pieces[i];
            if (piece.Material.Faded == faded && sight.Sees(piece.SceneObject) && (sight.Kind != SightKind.Sun || piece.CastsShadow))
                stream.Add(instances[i]);
        }
    }

    private readonly record struct Call(Mesh Mesh, GpuMesh Gpu, int First, int Count);
}
