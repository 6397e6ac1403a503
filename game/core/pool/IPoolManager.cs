using System.Numerics;
using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Common.Pool;

/// <summary>Called with the object that is about to go back to its pool.</summary>
public delegate void PoolEvent(SceneObject poolingObject);

/// <summary>
/// Lends out ready-made instances of templates, so that objects that come and go need not be made anew. They know no beans;
/// their <see cref="IInitable"/> components are told of each use.
/// </summary>
public interface IPoolManager : IBean
{
    /// <summary>Makes the pool of a template in advance, unless there is one.</summary>
    void InitPoolingTemplate(Template template, int initialCount = 2);

    /// <summary>Takes an instance of the template that the component belongs to (<see cref="Template.Model"/>).</summary>
    T GetFromPool<T>(T component) where T : Component;

    /// <inheritdoc cref="GetFromPool{T}(T)"/>
    T GetFromPool<T>(T component, Vector3 position, Quaternion rotation) where T : Component;

    /// <summary>Takes an instance: active, at the top of the scene, at its template's scale.</summary>
    SceneObject GetFromPool(Template template);

    /// <inheritdoc cref="GetFromPool(Template)"/>
    SceneObject GetFromPool(Template template, Vector3 position, Quaternion rotation);

    /// <inheritdoc cref="ReturnToPool(SceneObject)"/>
    bool ReturnToPool(Component? component);

    /// <summary>Gives an object back. True when it is parked now, also when it was already.</summary>
    bool ReturnToPool(SceneObject? pooled);

    /// <inheritdoc cref="ReturnToPoolWithDelay(SceneObject, float)"/>
    bool ReturnToPoolWithDelay(Component? component, float delay);

    /// <summary>Gives it back after that many seconds of game time, whoever uses it then. False when it is not taken.</summary>
    bool ReturnToPoolWithDelay(SceneObject? pooled, float delay);

    /// <summary>Calls back once, when the object next goes back. False when it is not taken.</summary>
    bool AddBeforeReturnEvent(SceneObject? pooled, PoolEvent callback);

    /// <summary>The template of a taken object; none for any other.</summary>
    Template? TemplateOf(SceneObject? pooled);
}
