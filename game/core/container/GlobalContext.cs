namespace Drelan.Bindwell.Core;

/// <summary>The beans of the whole application. They outlive every scene.</summary>
[StartsScene]
public sealed class GlobalContext : BaseBindwellContext
{
    private static readonly PerGame<StrongBox> current = new(() => new());

    public static GlobalContext Instance => current.Value.Context
        ?? throw new NotInitializedException("GlobalContext is not initialized");

    private sealed class StrongBox
    {
        public GlobalContext? Context { get; set; }
    }
}
