using System.Numerics;
using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Common.Pool;

internal sealed class ObjectPool(Template template, SceneObject owner, Vector3 place)
{
    private const int MaximumCount = 2000;

    /// <summary>
    /// The classes of the template's <see cref="IInitable"/> components, with one entry per component. If several share a class,
    /// each of them is notified once per entry.
    /// </summary>
    private readonly Type[] initableComponents =
        [.. template.Model.Components.Where(part => part is IInitable).Select(part => part.GetType())];

    public Template Template { get; } = template;

    /// <summary>The local scale of the template, which every taken object gets.</summary>
    public Vector3 DefaultScale { get; } = template.Model.Transform.LocalScale;

    public ParkedInstances Parked { get; } = new(template, owner, place);

    public int ItemsInUse { get; set; }

    /// <summary>How many objects still have to be created in the background.</summary>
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
