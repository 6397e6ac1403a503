using System.Runtime.CompilerServices;

namespace Drelan.Engine;

/// <summary>Replaces a mutable static field: holds one value for each running game, created when it is first read.</summary>
public sealed class PerGame<T>(Func<T> create) where T : class
{
    private readonly ConditionalWeakTable<GameEngine, T> values = [];

    /// <summary>The value of the game that the current thread belongs to.</summary>
    public T Value => Of(GameEngine.Current);

    public T Of(GameEngine engine) => values.TryGetValue(engine, out var value) ? value : values.GetValue(engine, _ => create());
}
