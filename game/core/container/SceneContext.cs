namespace Drelan.Bindwell.Core;

/// <summary>The beans of one scene, which also find those of the application.</summary>
[StartsScene]
public sealed class SceneContext : BaseBindwellContext
{
    private static readonly PerGame<StrongBox> current = new(() => new());

    /// <summary>The context of the current scene.</summary>
    public static SceneContext Instance => current.Value.Context
        ?? throw new BindwellException("SceneContext is not initialized");

    private sealed class StrongBox
    {
        public SceneContext? Context { get; set; }
    }
}
