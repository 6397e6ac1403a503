using System.Numerics;
using System.Runtime.InteropServices;

namespace Drelan.Engine;

/// <summary>Draws flat things in the world: ribbons and, over the finished picture, texts.</summary>
internal sealed unsafe class SpritePainter : IDisposable
{
    private readonly ShaderProgram shader = new("sprite.vert", "sprite.frag", "PLAIN");
    private readonly ShaderProgram letters = new("sprite.vert", "letters.frag");
    private readonly StreamBuffer<Corner> stream = new();
    private readonly List<Call> calls = [];
    private readonly Texture white = new(1, 1, [255, 255, 255, 255]);
    private readonly uint vertexArray;

    public SpritePainter()
    {
        uint made;
        Gl.GenVertexArrays(1, &made);
        vertexArray = made;
    }

    public void Draw(Renderer renderer, RenderView view, uint shadows)
    {
        stream.Clear();
        calls.Clear();
        foreach (var line in renderer.Lines)
            if (view.Sees(line.SceneObject) && line.Points.Count > 1)
                Add(line, view);
        if (calls.Count == 0)
            return;
        stream.Upload();
        shader.Use();
        shader.SetTexture("shadowMap", 1, shadows);
        Begin();
        foreach (var call in calls)
        {
            shader.SetTexture("picture", 0, call.Texture.Id);
            Gl.DrawArrays(GlName.Triangles, call.First, call.Count);
        }
        Gl.Enable(GlName.FaceCulling);
        Gl.DepthMask(1);
    }

    /// <summary>Draws texts over the finished picture, in the full resolution of the window, as nobody could read a blurred name.</summary>
    /// <param name="depth">Depth of the finished picture. Texts behind it are left out.</param>
    public void DrawTexts(Renderer renderer, RenderView view, uint depth, Screen screen)
    {
        stream.Clear();
        calls.Clear();
        foreach (var text in renderer.Texts)
            if (view.Sees(text.SceneObject) && renderer.TextPainter is { } painter && text.Picture(painter) is { } picture)
                Add(text, picture, view);
        if (calls.Count == 0)
            return;
        stream.Upload();
        Gl.BindFramebuffer(GlName.Framebuffer, 0);
        Gl.Viewport(0, 0, screen.Width, screen.Height);
        Gl.Enable(GlName.Blending);
        letters.Use();
        letters.SetTexture("depth", 1, depth);
        letters.Set("window", screen.Size);
        Begin();
        foreach (var call in calls)
        {
            letters.SetTexture("picture", 0, call.Texture.Id);
            letters.Set("isOnTop", call.OnTop ? 1 : 0);
            Gl.DrawArrays(GlName.Triangles, call.First, call.Count);
        }
    }

    public void Dispose()
    {
        shader.Dispose();
        letters.Dispose();
        stream.Dispose();
        white.Dispose();
        var array = vertexArray;
        Gl.DeleteVertexArrays(1, &array);
    }

    private void Begin()
    {
        Gl.BindVertexArray(vertexArray);
        stream.Bind();
        GpuMesh.Attribute(0, 3, GlName.Float, false, sizeof(Corner), 0);
        GpuMesh.Attribute(1, 2, GlName.Float, false, sizeof(Corner), 12);
        GpuMesh.Attribute(2, 4, GlName.Float, false, sizeof(Corner), 20);
        Gl.BlendFuncSeparate(GlName.SourceAlpha, GlName.OneMinusSourceAlpha, GlName.Zero, GlName.One);
        Gl.Disable(GlName.FaceCulling);
        Gl.DepthMask(0);
    }

    private void Add(LineRenderer line, RenderView view)
    {
        var first = stream.Count;
        var points = CollectionsMarshal.AsSpan(line.Points);
        var (before, side) = (points[0], Vector3.Zero);
        for (var i = 1; i < points.Length; i++)
        {
            var here = points[i];
            var across = Maths.Normal(Vector3.Cross(here - before, view.Eye - here));
            if (i == 1)
                side = across;
            var (from, to) = ((i - 1f) / (points.Length - 1), i / (points.Length - 1f));
            var (near, far) = (Maths.Lerp(line.StartWidth, line.EndWidth, from) / 2, Maths.Lerp(line.StartWidth, line.EndWidth, to) / 2);
            var (old, young) = (Tint(from), Tint(to));
            Quad(before - side * near, before + side * near, here + across * far, here - across * far, old, young);
            (before, side) = (here, across);
        }
        calls.Add(new(white, first, stream.Count - first, false));

        Vector4 Tint(float share)
        {
            var colour = Color.Lerp(line.StartColour, line.EndColour, share);
            return new(colour.R, colour.G, colour.B, colour.A);
        }
    }

    private void Add(WorldText text, Texture picture, RenderView view)
    {
        var centre = text.Transform.Position + text.Offset;
        var right = new Vector3(view.View.M11, view.View.M21, view.View.M31) * (text.Height * picture.Width / picture.Height / 2);
        var up = new Vector3(view.View.M12, view.View.M22, view.View.M32) * (text.Height / 2);
        var colour = new Vector4(text.Colour.R, text.Colour.G, text.Colour.B, text.Colour.A);
        calls.Add(new(picture, stream.Count, 6, text.OnTop));
        Quad(centre - right - up, centre + right - up, centre + right + up, centre - right + up, colour, colour);
    }

    private void Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector4 lower, Vector4 upper)
    {
        var first = new Corner(a, new(0, 1), lower);
        var third = new Corner(c, new(1, 0), upper);
        stream.Add([first, new(b, new(1, 1), lower), third, first, third, new(d, Vector2.Zero, upper)]);
    }

    [StructLayout(LayoutKind.Sequential)]
    private readonly record struct Corner(Vector3 Place, Vector2 Uv, Vector4 Colour);

    private readonly record struct Call(Texture Texture, int First, int Count, bool OnTop);
}
