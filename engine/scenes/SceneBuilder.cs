namespace Drelan.Engine;

/// <summary>Marks a static method that builds the scene of that name: <c>static void Name(SceneBuilder s)</c>.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class SceneAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}

/// <summary>
/// Marks the component that starts a scene's services: it is created before all others of its scene, wherever it stands.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class StartsSceneAttribute : Attribute;

/// <summary>Builds a scene by adding its top objects one by one.</summary>
public sealed class SceneBuilder(Scene scene)
{
    public Scene Scene { get; } = scene;

    public SceneBuilder Object(string name, Action<ObjectBuilder>? build = null) => Object(new SceneObject(name), build);

    public SceneBuilder Object(SceneObject root, Action<ObjectBuilder>? build = null)
    {
        build?.Invoke(new(root));
        Scene.AddRoot(root);
        root.Engine.ShowLoadingFrame();
        return this;
    }
}
