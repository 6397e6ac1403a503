namespace Drelan.Engine;

/// <summary>
/// A part of the engine that is called in each frame: physics, input, rooms, animation, drawing, sound. A frame calls the hooks in the
/// order below, and for each hook the modules in the order of <see cref="EngineModules"/>.
/// </summary>
public abstract class EngineModule(GameEngine engine) : IDisposable
{
    protected GameEngine Engine { get; } = engine;

    /// <summary>Called once, when the module and all modules before it exist.</summary>
    public virtual void Added() { }

    /// <summary>Called before any game code of the frame: window events, input, network messages.</summary>
    public virtual void BeginFrame() { }

    /// <summary>Called in each physics step, after the components' own physics hooks.</summary>
    public virtual void StepPhysics(float seconds) { }

    /// <summary>Called after updates and routines, before late updates.</summary>
    public virtual void Animate() { }

    /// <summary>Called after late updates, to settle the poses that this frame shows.</summary>
    public virtual void EndFrame() { }

    /// <summary>Draws the frame. Changes nothing that the game can see.</summary>
    public virtual void Draw() { }

    public virtual void Dispose() => GC.SuppressFinalize(this);
}
