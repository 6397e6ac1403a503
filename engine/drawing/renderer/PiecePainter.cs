using System.Numerics;
using System.Runtime.InteropServices;

namespace Drelan.Engine;

/// <summary>
/// Draws <see cref="MeshRenderer"/>s, with one call for each mesh and level of detail, however many pieces there are. The nearest
/// come first, as what they hide costs next to nothing then.
/// </summary>
internal sealed unsafe class PiecePainter(GpuMeshes meshes, Quality quality, LightingDetail lighting) : IDisposable
{
    private const uint FirstAttribute = 3;

    /// <summary>Index of the shader for pieces that dissolve, see <see cref="Camera.Subject"/>.</summary>
    private const int Dissolving = 3;

    /// <summary>The shaders in the order of <see cref="PieceLight"/>, and last the one for pieces that dissolve.</summary>
    private readonly WorldShader[] shaders =
    [
        new("world.vert", "world.frag", quality.Plain, "PIECES"),
        new("world.vert", "world.frag", quality.Plain, "PIECES", "LAMPLESS"),
        new("world.vert", "world.frag", quality.Plain, "PIECES", "FAR"),
        new("world.vert", "world.frag", quality.Plain, "PIECES", "DISSOLVES"),
    ];

    private readonly StreamBuffer<PieceInstance> stream = new();
    private readonly List<Call> calls = [];
    private readonly List<Seen> seen = [];

    public void Draw(PieceStore store, RenderView view, uint shadows, bool faded = false)
    {
        stream.Clear();
        calls.Clear();
        foreach (var batch in store.Batches)
            if (batch.Pieces.Count > 0 && meshes.IsKnown(batch.Mesh))
                Collect(batch, view, faded);
        if (calls.Count == 0)
            return;
        stream.Upload();
        calls.Sort(static (a, b) => a.Shader != b.Shader ? a.Shader - b.Shader : a.Away.CompareTo(b.Away));
        if (faded)
        {
            // Moves faded pieces towards the eye. They would flicker where the same piece stands already.
            Gl.Enable(GlName.PolygonOffsetFill);
            Gl.PolygonOffset(-1, -4);
        }
        ShaderProgram? program = null;
        for (var i = 0; i < calls.Count; i++)
        {
            if (program is null || calls[i].Shader != calls[i - 1].Shader)
            {
                program = shaders[calls[i].Shader].Use(view, shadows);
                program.Set("faded", faded ? 1f : 0f);
                program.Set("subject", view.Subject ?? default);
            }
            if (faded)
                DrawFaded(calls[i], program);
            else
                // In previews, the channel of the outline mask tells which pixels are covered.
                Draw(calls[i], program, view.Kind == ViewKind.Preview ? 1 : null);
        }
        Gl.Disable(GlName.PolygonOffsetFill);
        Gl.Enable(GlName.FaceCulling);
    }

    public void Dispose()
    {
        foreach (var shader in shaders)
            shader.Dispose();
        stream.Dispose();
    }

    // Draws depth alone first, then the colour of the nearest faces, so that no inner faces shine through.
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
        program.Set("cleared", call.AtEye ? 0 : RenderView.ClearedOf(call.Mesh));
        call.Gpu.Bind();
        stream.Bind();
        for (var part = 0u; part < 4; part++)
        {
            GpuMesh.Attribute(
                FirstAttribute + part, 4, GlName.Float, false, PieceInstance.Size, call.First * PieceInstance.Size + (int)part * 16);
            Gl.VertexAttribDivisor(FirstAttribute + part, 1);
        }
        call.Gpu.DrawMany(call.Count);
    }

    private void Collect(PieceBatch batch, RenderView view, bool faded)
    {
        seen.Clear();
        for (var i = 0; i < batch.Balls.Length; i++)
            if (batch.Pieces[i] is var piece && piece.Material.Faded == faded)
                Look(piece, i, batch, view);
        seen.Sort(static (a, b) => a.Group != b.Group ? a.Group.CompareTo(b.Group) : a.Away.CompareTo(b.Away));
        for (int first = 0, end; first < seen.Count; first = end)
        {
            for (end = first + 1; end < seen.Count && seen[end].Group == seen[first].Group;)
                end++;
            if (meshes.Find(batch.Mesh, seen[first].Level) is not { } gpu)
                continue;
            calls.Add(new(batch.Mesh, gpu, seen[first].Shader, seen[first].Away, stream.Count, end - first,
                batch.Pieces[seen[first].Number].DissolvesAtEye));
            foreach (var one in CollectionsMarshal.AsSpan(seen)[first..end])
                stream.Add(batch.Instances[one.Number]);
        }
    }

    private void Look(MeshRenderer piece, int number, PieceBatch batch, RenderView view)
    {
        var ball = batch.Balls[number];
        var centre = new Vector3(ball.X, ball.Y, ball.Z);
        if (!view.Frustum.Touches(centre, ball.W) || !view.Sees(piece.SceneObject) || view.Kind == ViewKind.Sun && !piece.CastsShadow)
            return;
        var away = Vector3.Distance(centre, view.Eye);
        var pixels = view.PixelsOf(ball.W * 2, away);
        if (pixels < 1 || view.Occlusion.Hides(batch.Instances[number], batch.Mesh.Data.Low, batch.Mesh.Data.High))
            return;
        var level = view.LevelOf(piece.Mesh!, away, pixels, quality);
        var dissolves = piece.DissolvesAtEye ? view.IsAtEye(centre, ball.W) : piece.Dissolves && view.IsHiddenBy(centre, ball.W);
        var shader = dissolves ? Dissolving : (int)lighting.LightOf(centre, ball.W, view);
        // Faded pieces are drawn from far to near.
        seen.Add(new(number, level, shader, piece.Material.Faded ? -away : away));
    }

    /// <param name="Away">Distance to the first piece in metres, negative for faded pieces.</param>
    /// <param name="AtEye">Whether the pieces dissolve only right at the eye.</param>
    private readonly record struct Call(Mesh Mesh, GpuMesh Gpu, int Shader, float Away, int First, int Count, bool AtEye);

    private readonly record struct Seen(int Number, int Level, int Shader, float Away)
    {
        public int Group => Level * 4 + Shader;
    }
}
