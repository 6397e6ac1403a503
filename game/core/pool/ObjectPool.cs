using System.Numerics;
using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Common.Pool;

/// <summary>The objects of one template.</summary>
internal sealed class ObjectPool(Template template, SceneObject owner, Vector3 place)
{
    private const int MaximumCount = 2000;

    /// <summary>One entry a component: those that share a class are told once for each of them.</summary>
    private readonly Type[] initableComponents = [.. template.Model.Components.Where(part => part is IInitable).Select(part => part.GetType())];

    public Template Template { get; } = template;

    /// <summary>The local scale that every taken object starts with.</summary>
    public Vector3 DefaultScale { get; } = template.Model.Transform.LocalScale;

    public ParkedInstances Parked { get; } = new(template, owner, place);

    public int ItemsInUse { get; set; }

    /// <summary>How many objects are still to be made in the background.</summary>
    public int ToFillCount { get; set; }

    public bool HasRoom => ItemsInUse + Parked.Count < MaximumCount;

    public void Tell(SceneObject pooled, Action<IInitable> call)
    {
        foreach (var type in initableComponents)
            for (var i = 0; i < pooled.Components.Count; i++)
                if (type.IsInstanceOfType(pooled.Components[i]))
                    call((IInitable)pooled.Components[i]);
    }
}
