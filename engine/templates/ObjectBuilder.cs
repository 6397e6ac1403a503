using System.Numerics;

namespace Drelan.Engine;

/// <summary>Builds an object tree with chained calls. Extension methods add further ones for special kinds of objects.</summary>
public class ObjectBuilder(SceneObject built)
{
    public SceneObject Built { get; } = built;

    public static implicit operator SceneObject(ObjectBuilder builder) => builder.Built;

    public ObjectBuilder With<T>(Action<T>? configure = null) where T : Component, new()
    {
        Built.Add(configure);
        return this;
    }

    /// <summary>Adds a component and returns it in <paramref name="component"/>, so that other parts of the recipe can use it.</summary>
    public ObjectBuilder With<T>(out T component, Action<T>? configure = null) where T : Component, new()
    {
        component = Built.Add(configure);
        return this;
    }

    public ObjectBuilder Child(string name, Action<ObjectBuilder>? build = null) => Child(new SceneObject(name), build);

    /// <summary>Puts an existing object below this one, for parts that have a recipe of their own.</summary>
    public ObjectBuilder Child(SceneObject child, Action<ObjectBuilder>? build = null)
    {
        build?.Invoke(new(child));
        child.SetParent(Built, keepWorldPose: false);
        return this;
    }

    public ObjectBuilder At(float x, float y, float z) => At(new(x, y, z));

    public ObjectBuilder At(Vector3 position)
    {
        Built.Transform.LocalPosition = position;
        return this;
    }

    /// <summary>Sets the object's local rotation, in degrees.</summary>
    public ObjectBuilder Turned(float yaw, float pitch = 0, float roll = 0)
    {
        Built.Transform.LocalRotation = Maths.Euler(pitch, yaw, roll);
        return this;
    }

    public ObjectBuilder Scaled(float scale) => Scaled(new Vector3(scale));

    public ObjectBuilder Scaled(Vector3 scale)
    {
        Built.Transform.LocalScale = scale;
        return this;
    }

    public ObjectBuilder Tagged(string tag)
    {
        Built.Tag = tag;
        return this;
    }

    /// <summary>Puts the object on the layer with this name.</summary>
    public ObjectBuilder OnLayer(string layer)
    {
        Built.Layer = Built.Engine.Layers.Find(layer);
        return this;
    }

    /// <summary>Passes the object to <paramref name="keep"/>, so that a component can store a reference to it.</summary>
    public ObjectBuilder Kept(Action<SceneObject> keep)
    {
        keep(Built);
        return this;
    }

    /// <summary>Passes a component of the object to <paramref name="keep"/>, so that another component can refer to it.</summary>
    public ObjectBuilder Kept<T>(Action<T> keep) where T : class
    {
        keep(Built.Get<T>() ?? throw new InvalidOperationException($"{Built.Name} has no {typeof(T).Name}."));
        return this;
    }

    /// <summary>Switches the object off. Its hooks run only after something activates it.</summary>
    public ObjectBuilder Inactive()
    {
        Built.SetActive(false);
        return this;
    }
}

/// <summary>The builder that a template's recipe starts with.</summary>
public sealed class TemplateBuilder(string name) : ObjectBuilder(new SceneObject(name));
