using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Global.PanelManager.Test;

/// <summary>The scene that checks how screens are opened and closed. Only the tests load it.</summary>
public static class PanelManagerScene
{
    [Scene("PanelManagerTestScene")]
    public static void Build(SceneBuilder s) => s
        .Object(InterfaceBuilding.Element("Canvas"), canvas => canvas
            .With<Canvas>()
            .With<PanelManager>()
            .Element("View", view => view.With<TestView>().Inactive()))
        .Object("Context", o => o.With<SceneContext>(context =>
        {
            context.IsTestContext = true;
            context.SingletonBeanPresetObjects = [s.Scene.Find("Canvas")!];
        }));
}
