using System.Numerics;

namespace Drelan.Bindwell.Core;

/// <summary>The free instances of one pool. They are inactive and lie under an object that is named after the template.</summary>
internal sealed class ParkedInstances
{
    private readonly Template template;
    private readonly Vector3 place;
    private readonly List<SceneObject> free = [];

    /// <param name="template">The template of the instances.</param>
    /// <param name="owner">The object to keep the instances under.</param>
    /// <param name="place">World position of the free instances.</param>
    public ParkedInstances(Template template, SceneObject owner, Vector3 place)
    {
        this.template = template;
        this.place = place;
        Wrapper = new SceneObject($"{template.Name}_Pool");
        Wrapper.SetParent(owner, keepWorldPose: false);
        Wrapper.Transform.Position = place;
    }

    public SceneObject Wrapper { get; }

    public int Count => free.Count;

    public void Make(int count)
    {
        for (; count > 0; count--)
        {
            var instance = template.Instantiate(Wrapper, place);
            instance.SetActive(false);
            free.Add(instance);
        }
    }

    /// <summary>Returns the instance that was parked last, at its new place and still inactive. Null if none is free.</summary>
    public SceneObject? Take(SceneObject? parent, Vector3 position, Quaternion rotation)
    {
        while (free.Count > 0)
        {
            var instance = free[^1];
            free.RemoveAt(free.Count - 1);
            if (!instance.IsAlive())
                continue;
            if (KeepsLayout(instance, parent))
                instance.Transform.SetPose(position, rotation);
            else
                instance.SetParent(parent, position, rotation);
            return instance;
        }
        return null;
    }

    public void Park(SceneObject instance)
    {
        free.Add(instance);
        if (KeepsLayout(instance, Wrapper))
            instance.Transform.Position = place;
        else
            instance.SetParent(Wrapper, place, Quaternion.Identity);
    }

    /// <summary>
    /// Moves an element of the user interface with its layout. Returns false for all other objects, which keep their size in the
    /// world.
    /// </summary>
    private static bool KeepsLayout(SceneObject instance, SceneObject? parent)
    {
        if (instance.Transform is not RectTransform)
            return false;
        instance.SetParent(parent, keepWorldPose: false);
        return true;
    }
}
