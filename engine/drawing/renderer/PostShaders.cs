namespace Drelan.Engine;

/// <summary>The shaders of <see cref="PostProcess"/>. They are kept when the size of the window changes.</summary>
internal sealed class PostShaders(Quality quality) : IDisposable
{
    public ShaderProgram Shrink { get; } = new("fullscreen.vert", "shrink.frag");

    public ShaderProgram Blur { get; } = new("fullscreen.vert", "blur.frag");

    public ShaderProgram LivingGrade { get; } = Grade(quality, "LIVING");

    public ShaderProgram SpiritGrade { get; } = Grade(quality, "");

    public ShaderProgram Smooth { get; } = new("fullscreen.vert", "smooth.frag");

    public ShaderProgram Enlarge { get; } = new("fullscreen.vert", "enlarge.frag");

    public ShaderProgram? Rays { get; } = quality.Plain ? null : new("fullscreen.vert", "rays.frag");

    public void Dispose()
    {
        foreach (var shader in new[] { Shrink, Blur, LivingGrade, SpiritGrade, Smooth, Enlarge, Rays })
            shader?.Dispose();
    }

    /// <summary>
    /// Returns the grading shader with only those parts that are needed. With software rendering, conditions inside a shader save nothing.
    /// </summary>
    private static ShaderProgram Grade(Quality quality, string world) =>
        new("fullscreen.vert", "grade.frag", world, quality.Plain ? "PLAIN" : "", quality.Bloom ? "GLOWS" : "");
}
