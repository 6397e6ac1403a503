using System.Numerics;
using System.Runtime.InteropServices;

namespace Drelan.Engine;

/// <summary>Draws smoke and sparks, far ones first.</summary>
internal sealed unsafe class ParticlePainter : IDisposable
{
    private readonly ShaderProgram shader = new("particle.vert", "particle.frag");
    private readonly StreamBuffer<Particle> stream = new();
    private readonly List<Particle> particles = [];
    private readonly uint vertexArray;

    public ParticlePainter()
    {
        uint made;
        Gl.GenVertexArrays(1, &made);
        vertexArray = made;
    }

    public void Draw(List<ParticleEmitter> emitters, RenderView view, double time, in LightSet light)
    {
        particles.Clear();
        // Smoke is as bright as the light around it, but has little of its colour: it would be bright blue after sunset.
        var daylight = light.Sky * 0.75f + light.Sun * 0.3f;
        daylight = Vector3.Lerp(daylight, new(Vector3.Dot(daylight, new(0.21f, 0.72f, 0.07f))), 0.8f);
        foreach (var emitter in emitters)
            if (view.Sees(emitter.SceneObject))
                Collect(emitter, view, time, daylight, light);
        if (particles.Count == 0)
            return;
        particles.Sort(static (a, b) => b.Away.CompareTo(a.Away));
        stream.Clear();
        stream.Add(CollectionsMarshal.AsSpan(particles));
        stream.Upload();
        shader.Use();
        Gl.BindVertexArray(vertexArray);
        stream.Bind();
        for (var part = 0u; part < 2; part++)
        {
            GpuMesh.Attribute(part, 4, GlName.Float, false, sizeof(Particle), (int)part * 16);
            Gl.VertexAttribDivisor(part, 1);
        }
        Gl.BlendFuncSeparate(GlName.One, GlName.OneMinusSourceAlpha, GlName.Zero, GlName.One);
        Gl.DepthMask(0);
        Gl.Disable(GlName.FaceCulling);
        Gl.DrawArraysInstanced(GlName.Triangles, 0, 6, particles.Count);
        Gl.Enable(GlName.FaceCulling);
        Gl.DepthMask(1);
    }

    public void Dispose()
    {
        shader.Dispose();
        stream.Dispose();
        var array = vertexArray;
        Gl.DeleteVertexArrays(1, &array);
    }

    private void Collect(ParticleEmitter emitter, RenderView view, double time, Vector3 daylight, in LightSet light)
    {
        var kind = emitter.Kind;
        // Fire is pale in the spirit world, and hardly visible by day.
        var shine = Vector3.Lerp(Vector3.One, new(0.35f, 1.1f, 1.2f), light.Grading.Spirit)
            * (kind.Brightness * Math.Min(1, light.Fires / 5));
        foreach (var birth in emitter.Births)
        {
            var age = (float)(time - birth.Time);
            var share = age / birth.Life;
            if (share is < 0 or >= 1)
                continue;
            var place = ParticleMotion.Place(kind, birth, age);
            var colour = Color.Lerp(kind.Start, kind.End, share);
            var size = Maths.Lerp(kind.Size.Start, kind.Size.End, share) * (0.8f + 0.4f * birth.Luck);
            var linear = new Vector3(MathF.Pow(colour.R, 2.2f), MathF.Pow(colour.G, 2.2f), MathF.Pow(colour.B, 2.2f));
            // Particles fade in and out.
            var alpha = colour.A * Math.Min(1, age * 4) * Math.Min(1, (1 - share) * 6);
            particles.Add(new()
            {
                Place = new(place, size),
                Colour = new(linear * (kind.Shines ? shine : daylight), kind.Shines ? -alpha : alpha),
                Away = Vector3.DistanceSquared(place, view.Eye),
            });
        }
    }

    private struct Particle
    {
        public Vector4 Place;
        public Vector4 Colour;
        public float Away;
    }
}
