using System.Numerics;

namespace Drelan.Engine;

/// <summary>Draws figures, one call each.</summary>
internal sealed unsafe class PuppetPainter(Quality quality) : IDisposable
{
    /// <summary>Height in the picture, in pixels, below which a simpler shape of a figure looks the same.</summary>
    private const float PixelsSimple = 90;

    private readonly WorldShader whole = new("puppet.vert", "puppet.frag", quality.Plain);
    private readonly WorldShader dissolving = new("puppet.vert", "puppet.frag", quality.Plain, "DISSOLVES");
    private readonly Texture noPattern = new(1, 1, [0, 0, 0, 255]);
    private readonly Vector4[] model = new Vector4[3];

    public void Draw(List<PuppetRenderer> puppets, RenderView view, uint shadows, bool faded = false)
    {
        var (shader, program) = (default(WorldShader), default(ShaderProgram)!);
        foreach (var puppet in puppets)
        {
            if (puppet.Mesh is not { } mesh || puppet.Material.Faded != faded || !IsSeen(puppet, view))
                continue;
            // An invisible figure would still hide the sparks and signs behind it.
            if (faded && puppet.Material.Colour.A * puppet.Tint.A <= 0)
                continue;
            var wanted = FillsPicture(puppet, view) ? dissolving : whole;
            if (shader != wanted)
                Begin(program = (shader = wanted).Use(view, shadows), faded);
            program.SetTexture("patterns", 0, (puppet.Patterns ?? noPattern).Id);
            program.Set("bones", puppet.Bones);
            program.Set("tints", puppet.Tints);
            program.Set("model", Place(puppet));
            var (colour, tint) = (puppet.Material.Colour, puppet.Tint);
            program.Set("tint", new Vector4(colour.R * tint.R, colour.G * tint.G, colour.B * tint.B, colour.A * tint.A));
            if (view.Kind != ViewKind.Preview && HeightOf(puppet, view) is < PixelsSimple and var height)
                mesh = mesh.Simpler(height < PixelsSimple / 2 ? 1 : 0);
            var gpu = mesh.Gpu ??= GpuMesh.Of(mesh);
            gpu.Bind();
            if (faded)
            {
                Gl.ColorMask(0, 0, 0, 0);
                gpu.Draw();
                Gl.ColorMask(1, 1, 1, 1);
            }
            gpu.Draw();
        }
        Gl.Enable(GlName.FaceCulling);
    }

    public void Dispose()
    {
        whole.Dispose();
        dissolving.Dispose();
        noPattern.Dispose();
    }

    // Clothes are thin, so both sides of all faces are drawn.
    private static void Begin(ShaderProgram program, bool faded)
    {
        Gl.Disable(GlName.FaceCulling);
        program.Set("faded", faded ? 1f : 0f);
    }

    private static bool IsSeen(PuppetRenderer puppet, RenderView view)
    {
        if (!view.Sees(puppet.SceneObject) || view.Kind == ViewKind.Sun && !puppet.CastsShadow)
            return false;
        var transform = puppet.Transform;
        var (centre, radius) = (transform.ToWorld(puppet.Centre), puppet.Radius * transform.Scale.Y);
        return view.Frustum.Touches(centre, radius) && !view.Occlusion.Hides(centre, new Vector3(radius));
    }

    /// <summary>
    /// Whether a figure stands right at the eye and hides the <see cref="Camera.Subject"/>. The subject itself never does.
    /// </summary>
    private static bool FillsPicture(PuppetRenderer puppet, RenderView view)
    {
        var (centre, radius) = (puppet.Transform.ToWorld(puppet.Centre), puppet.Radius * puppet.Transform.Scale.Y);
        return view.IsAtEye(centre, radius) && Vector3.Distance(centre, view.Subject!.Value) > 1;
    }

    private static float HeightOf(PuppetRenderer puppet, RenderView view) =>
        view.PixelsOf(puppet.Centre.Y * 2 * puppet.Transform.Scale.Y, Vector3.Distance(puppet.Transform.Position, view.Eye));

    private Vector4[] Place(PuppetRenderer puppet)
    {
        var matrix = puppet.Transform.ShownMatrix;
        model[0] = new(matrix.M11, matrix.M21, matrix.M31, matrix.M41);
        model[1] = new(matrix.M12, matrix.M22, matrix.M32, matrix.M42);
        model[2] = new(matrix.M13, matrix.M23, matrix.M33, matrix.M43);
        return model;
    }
}
