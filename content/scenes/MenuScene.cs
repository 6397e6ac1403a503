using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Content;

/// <summary>Where the player chooses what to play.</summary>
public static class MenuScene
{
    [Scene("MenuScene")]
    public static void Build(SceneBuilder s) => s
        .Object("Context", o => o.With<SceneContext>(context => context.GlobalContextSceneName = "GlobalContext"));
}
