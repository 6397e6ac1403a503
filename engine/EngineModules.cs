namespace Drelan.Engine;

/// <summary>The engine's modules in the order in which each frame visits them.</summary>
internal static class EngineModules
{
    /// <summary>
    /// The saves come first, so that they are closed last; then the window; the presenter ends the list. The renderer draws the
    /// world; what is drawn above it, such as the interface, stands between the renderer and the presenter.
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
