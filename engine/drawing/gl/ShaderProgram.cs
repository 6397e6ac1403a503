using System.Numerics;
using System.Text;

namespace Drelan.Engine;

/// <summary>A shader program made of sources that are embedded in the assembly. Uniforms are set by name.</summary>
internal sealed unsafe class ShaderProgram : IDisposable
{
    private const uint ViewBinding = 0;
    private const string Include = "#include ";

    private readonly Dictionary<string, int> locations = [];
    private readonly string vertexFile;
    private readonly string fragmentFile;
    private readonly string[] switches;
    private uint id;
    private bool isMade;

    /// <summary>The sources are compiled at the first use, as many programs are never used.</summary>
    /// <param name="switches">Names that the sources test with #ifdef.</param>
    public ShaderProgram(string vertexFile, string fragmentFile, params ReadOnlySpan<string> switches) =>
        (this.vertexFile, this.fragmentFile, this.switches) = (vertexFile, fragmentFile, switches.ToArray());

    private string Name => $"{vertexFile} {fragmentFile} {string.Join(' ', switches)}";

    public void Use()
    {
        if (!isMade)
            Make();
        Gl.UseProgram(id);
    }

    public void Set(string name, float value)
    {
        if (Location(name) is >= 0 and var location)
            Gl.Uniform1f(location, value);
    }

    public void Set(string name, Vector2 value)
    {
        if (Location(name) is >= 0 and var location)
            Gl.Uniform2f(location, value.X, value.Y);
    }

    public void Set(string name, Vector3 value)
    {
        if (Location(name) is >= 0 and var location)
            Gl.Uniform3f(location, value.X, value.Y, value.Z);
    }

    public void Set(string name, Vector4 value)
    {
        if (Location(name) is >= 0 and var location)
            Gl.Uniform4f(location, value.X, value.Y, value.Z, value.W);
    }

    public void Set(string name, ReadOnlySpan<Vector4> values)
    {
        if (Location(name) is >= 0 and var location)
            fixed (Vector4* first = values)
                Gl.Uniform4fv(location, values.Length, (float*)first);
    }

    public void SetTexture(string name, int unit, uint texture)
    {
        if (Location(name) is not (>= 0 and var location))
            return;
        Gl.ActiveTexture(GlName.FirstTextureUnit + (uint)unit);
        Gl.BindTexture(GlName.Texture2D, texture);
        Gl.Uniform1i(location, unit);
        Gl.ActiveTexture(GlName.FirstTextureUnit);
    }

    /// <summary>Frees eight megabytes that the driver needs for compiling shaders. It takes them again for the next shader.</summary>
    public static void ReleaseCompiler()
    {
        if (Gl.ReleaseShaderCompiler is not null)
            Gl.ReleaseShaderCompiler();
    }

    public void Dispose()
    {
        if (isMade)
            SpareShaders.Add(Name, id);
    }

    private void Make()
    {
        isMade = true;
        id = SpareShaders.Take(Name);
        if (id != 0)
            return;
        var head = new StringBuilder("#version 330\n");
        foreach (var name in switches)
            if (name.Length > 0)
                head.Append("#define ").Append(name).Append('\n');
        id = Gl.CreateProgram();
        var vertex = Compile(GlName.VertexShader, vertexFile, head.ToString());
        var fragment = Compile(GlName.FragmentShader, fragmentFile, head.ToString());
        Gl.AttachShader(id, vertex);
        Gl.AttachShader(id, fragment);
        Gl.LinkProgram(id);
        Release(vertex);
        Release(fragment);
        var linked = 1;
        Gl.GetProgramiv(id, GlName.LinkStatus, &linked);
        if (linked == 0)
            throw new InvalidOperationException($"{vertexFile} and {fragmentFile} can't be linked: {ReadLog(id, Gl.GetProgramInfoLog)}");
        fixed (byte* name = "View\0"u8)
            if (Gl.GetUniformBlockIndex(id, name) is var block and not uint.MaxValue)
                Gl.UniformBlockBinding(id, block, ViewBinding);
    }

    /// <summary>
    /// Detaches and deletes a shader. An attached shader would keep all that the driver made of its source, long after linking.
    /// </summary>
    private void Release(uint shader)
    {
        Gl.DetachShader(id, shader);
        Gl.DeleteShader(shader);
    }

    private int Location(string name)
    {
        if (locations.TryGetValue(name, out var location))
            return location;
        fixed (byte* text = Encoding.ASCII.GetBytes(name + "\0"))
            return locations[name] = Gl.GetUniformLocation(id, text);
    }

    private static uint Compile(uint kind, string file, string head)
    {
        var shader = Gl.CreateShader(kind);
        var source = Encoding.ASCII.GetBytes(head + Read(file) + "\0");
        fixed (byte* text = source)
        {
            var lines = text;
            Gl.ShaderSource(shader, 1, &lines, null);
        }
        Gl.CompileShader(shader);
        var compiled = 1;
        Gl.GetShaderiv(shader, GlName.CompileStatus, &compiled);
        return compiled != 0
            ? shader
            : throw new InvalidOperationException($"{file} does not compile: {ReadLog(shader, Gl.GetShaderInfoLog)}");
    }

    private static string ReadLog(uint about, delegate* unmanaged<uint, int, int*, byte*, void> ask)
    {
        var text = stackalloc byte[2048];
        var length = 0;
        ask(about, 2048, &length, text);
        return Encoding.UTF8.GetString(text, length);
    }

    private static string Read(string file)
    {
        using var stream = typeof(ShaderProgram).Assembly.GetManifestResourceStream(file)
            ?? throw new FileNotFoundException($"There is no shader source '{file}'.");
        using var reader = new StreamReader(stream);
        var text = new StringBuilder();
        while (reader.ReadLine() is { } line)
            text.Append(line.StartsWith(Include, StringComparison.Ordinal) ? Read(line[Include.Length..].Trim()) : line).Append('\n');
        return text.ToString();
    }
}
