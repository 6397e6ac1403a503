namespace Drelan.Engine;

/// <summary>Creates the engine's modules, in the order in which each frame calls them.</summary>
internal static class EngineModules
{
    /// <summary>
    /// Modules are disposed in reverse order, so the saves come first to be closed last. The renderer draws the world; modules that draw
    /// above the world, such as the interface, stand between the renderer and the presenter, which ends the list.
    /// </summary>
    public static IEnumerable<EngineModule> Create(GameEngine engine)
    {
        yield return new SaveStore(engine);
        yield return new Screen(engine);
        yield return new InputDevices(engine);
        yield return new RoomsClient(engine);
        yield return new Physics(engine);
        yield return new Animation(engine);
        yield return new Audio(engine);
        yield return new Renderer(engine);
        yield return new Charts(engine);
        yield return new UserInterface(engine);
        yield return new Presenter(engine);
    }
}
