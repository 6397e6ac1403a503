using Raylib_cs;

namespace Drelan.Engine;

/// <summary>Shows the finished frame. The last of all modules: whatever draws stands before it.</summary>
internal sealed class Presenter(GameEngine engine) : EngineModule(engine)
{
    private readonly Screen screen = engine.Module<Screen>();

    /// <summary>Called with the finished frame, before it is shown.</summary>
    public Action? Finished { get; set; }

    public override void Draw()
    {
        if (!screen.HasWindow)
            return;
        if (Finished is not null)
        {
            Rlgl.DrawRenderBatchActive();
            Finished();
        }
        Raylib.EndDrawing();
    }
}
