using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database.Test;
using Drelan.Kesh.Common.EventController.Test;
using Drelan.Kesh.Common.Input;

namespace Drelan.Kesh.Common.TestHelpers;

/// <summary>The scenes that check the services which all other services use. Only the tests load them.</summary>
public static class CommonScenes
{
    /// <summary>Checks triggers: a body falls through one.</summary>
    [Scene("TestScene")]
    public static void Trigger(SceneBuilder s)
    {
        s.Check(_ => { });
        s.Object("Trigger", o => o.With<BoxCollider>(box => box.IsTrigger = true).With<TestTrigger>());
        s.Object("Guest", o => o.At(0, 3, 0).With<BoxCollider>().With<Body>());
    }

    [Scene("EventControllerTestScene")]
    public static void Events(SceneBuilder s) => s.Check(o => o.With<EventControllerTestManager>());

    [Scene("DatabaseTestScene")]
    public static void Databases(SceneBuilder s) => s.Check(o => o.With<DBforTest>());

    [Scene("InputManagerTestScene")]
    public static void Inputs(SceneBuilder s) => s.Check(o => o.With<InputManager>());

    /// <summary>Adds the services to check, and a context that replaces everything else they need with substitutes.</summary>
    internal static void Check(this SceneBuilder s, Action<ObjectBuilder> beans) => s
        .Object("Beans", beans)
        .Object("Context", o => o.With<SceneContext>(context =>
        {
            context.IsTestContext = true;
            context.SingletonBeanPresetObjects = [s.Scene.Find("Beans")!];
        }));
}
