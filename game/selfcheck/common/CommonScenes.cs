using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController.Test;
using Drelan.Kesh.Common.Input;

namespace Drelan.Kesh.Common.TestHelpers;

/// <summary>The scenes in which the services that all others use are checked.</summary>
public static class CommonScenes
{
    [Scene("EventControllerTestScene")]
    public static void Events(SceneBuilder s) => With<EventControllerTestManager>(s);

    [Scene("InputManagerTestScene")]
    public static void Inputs(SceneBuilder s) => With<InputManager>(s);

    /// <summary>One service; whatever it needs is a substitute.</summary>
    private static void With<T>(SceneBuilder s) where T : Component, new() => s
        .Object("Beans", o => o.With<T>())
        .Object("Context", o => o.With<SceneContext>(context =>
        {
            context.IsTestContext = true;
            context.SingletonBeanPresetObjects = [s.Scene.Find("Beans")!];
        }));
}
