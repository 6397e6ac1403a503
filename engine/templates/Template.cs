using System.Numerics;

namespace Drelan.Engine;

/// <summary>Marks a static method that builds the object of that path: <c>static SceneObject Name(TemplateBuilder t)</c>.</summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class TemplateAttribute(string path) : Attribute
{
    public string Path { get; } = path;
}

/// <summary>A named recipe for an object tree. Each instance is built anew, so nothing is copied.</summary>
public sealed class Template(string path, Func<TemplateBuilder, SceneObject> recipe)
{
    private readonly PerGame<Box> model = new(() => new());

    /// <summary>The template's full name, such as "Buildings/WoodenPillar".</summary>
    public string Path { get; } = path;

    /// <summary>The last part of the path. Enough to find the template if no other one has the same name.</summary>
    public string Name { get; } = path[(path.LastIndexOf('/') + 1)..];

    /// <summary>A tree made by the recipe that is in no scene and whose hooks never run. For reading names, sizes and components.</summary>
    public SceneObject Model => model.Value.Tree ??= Build(Name);

    /// <summary>
    /// Creates an instance and activates it below the parent or, without one, in the active scene. Its name is that of the template with
    /// "(Clone)" behind it. Position and rotation are world values.
    /// </summary>
    /// <param name="prepare">Runs when the tree is built and before any of its callbacks.</param>
    public SceneObject Instantiate(
        SceneObject? parent = null, Vector3? position = null, Quaternion? rotation = null, Action<SceneObject>? prepare = null)
    {
        var instance = Build($"{Name}(Clone)");
        prepare?.Invoke(instance);
        var scene = parent?.Scene ?? instance.Engine.Scenes.Active;
        // The pose has to be set before the instance is activated, so world values are converted to local ones here.
        var place = position ?? instance.Transform.LocalPosition;
        instance.Transform.LocalPosition = position is null || parent is null ? place : parent.Transform.ToLocal(place);
        if (rotation is { } turn)
            instance.Transform.LocalRotation = parent is null
                ? turn
                : Quaternion.Inverse(parent.Transform.Rotation) * Maths.OrIdentity(turn);
        if (parent is null)
            scene.Add(instance);
        else
            instance.SetParent(parent, keepWorldPose: false);
        return instance;
    }

    public override string ToString() => Path;

    private SceneObject Build(string name)
    {
        var tree = recipe(new TemplateBuilder(Name));
        tree.Name = name;
        tree.Template = this;
        return tree;
    }

    private sealed class Box
    {
        public SceneObject? Tree { get; set; }
    }
}
