namespace Drelan.Engine;

/// <summary>The engine's modules in the order in which each frame visits them.</summary>
internal static class EngineModules
{
    public static IEnumerable<EngineModule> Create(GameEngine engine) => [];
}
