namespace Drelan.Engine;

/// <summary>A vertex shader in two programs: one with light for pictures, and one that writes depth alone for shadows.</summary>
internal sealed class WorldShader(string vertexFile, string fragmentFile, bool plain, params string[] kinds) : IDisposable
{
    private readonly ShaderProgram lit = plain && fragmentFile == "world.frag"
        ? new(vertexFile, "plain.frag", ["PLAIN", "CORNER_LIGHT", .. kinds])
        : new(vertexFile, fragmentFile, [plain ? "PLAIN" : "", .. kinds]);
    private readonly ShaderProgram depth = new(vertexFile, "depth.frag", kinds);

    public ShaderProgram Use(RenderView view, uint shadows)
    {
        var program = view.Kind == ViewKind.Sun ? depth : lit;
        program.Use();
        if (program == lit)
            program.SetTexture("shadowMap", 1, shadows);
        return program;
    }

    public void Dispose()
    {
        lit.Dispose();
        depth.Dispose();
    }
}
