using System.Numerics;

namespace Drelan.Engine;

/// <summary>Writes an object tree down as it will stand. Kits add their own words as extension methods.</summary>
public class ObjectBuilder(SceneObject built)
{
    /// <summary>The object in the making.</summary>
    public SceneObject Built { get; } = built;

    public static implicit operator SceneObject(ObjectBuilder builder) => builder.Built;

    public ObjectBuilder With<T>(Action<T>? configure = null) where T : Component, new()
    {
        Built.Add(configure);
        return this;
    }

    /// <summary>Adds a component and hands it out, for others in the recipe to refer to.</summary>
    public ObjectBuilder With<T>(out T component, Action<T>? configure = null) where T : Component, new()
    {
        component = Built.Add(configure);
        return this;
    }

    public ObjectBuilder Child(string name, Action<ObjectBuilder>? build = null) => Child(new SceneObject(name), build);

    /// <summary>Puts a ready object below this one; the other way to nest, for parts that have a recipe of their own.</summary>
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

    /// <summary>Turns it; degrees.</summary>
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

    /// <summary>Puts it on the layer of that name; a name nobody gave changes nothing.</summary>
    public ObjectBuilder OnLayer(string layer)
    {
        if (Built.Engine.Layers.Find(layer) is >= 0 and var number)
            Built.Layer = number;
        return this;
    }

    /// <summary>Keeps the object, for a component that works with it.</summary>
    public ObjectBuilder Kept(Action<SceneObject> keep)
    {
        keep(Built);
        return this;
    }

    /// <summary>Keeps a component of the object.</summary>
    public ObjectBuilder Kept<T>(Action<T> keep) where T : class
    {
        keep(Built.Get<T>() ?? throw new InvalidOperationException($"{Built.Name} has no {typeof(T).Name}."));
        return this;
    }

    /// <summary>Stays asleep until somebody activates it.</summary>
    public ObjectBuilder Inactive()
    {
        Built.SetActive(false);
        return this;
    }
}

/// <summary>The start of a template's recipe.</summary>
public sealed class TemplateBuilder(string name) : ObjectBuilder(new SceneObject(name));
