namespace Drelan.Engine;

/// <summary>
/// A part of the engine with a place in the frame: physics, input, rooms, animation, drawing, sound.
/// The hooks are called in the order below, and among modules in the order of <see cref="EngineModules"/>.
/// </summary>
public abstract class EngineModule(GameEngine engine) : IDisposable
{
    protected GameEngine Engine { get; } = engine;

    /// <summary>Once, when all earlier modules are there.</summary>
    public virtual void Added() { }

    /// <summary>Before anything of the game runs: window events, input, network messages.</summary>
    public virtual void BeginFrame() { }

    /// <summary>After the objects' own physics hooks of this step.</summary>
    public virtual void StepPhysics(float seconds) { }

    /// <summary>After updates and routines, before late updates.</summary>
    public virtual void Animate() { }

    /// <summary>After late updates: poses shown in this frame are settled here.</summary>
    public virtual void EndFrame() { }

    /// <summary>Draws the frame. Changes nothing that the game can see.</summary>
    public virtual void Draw() { }

    public virtual void Dispose() => GC.SuppressFinalize(this);
}
