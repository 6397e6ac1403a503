using System.Numerics;
using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Common.Pool;

/// <summary>Called with an object that is about to return to its pool.</summary>
public delegate void PoolEvent(SceneObject poolingObject);

/// <summary>
/// Lends out instances of templates and keeps them for reuse, so that frequent objects need not be created each time. Nothing is
/// injected into them. Their <see cref="IInitable"/> components are notified of each use.
/// </summary>
public interface IPoolManager : IBean
{
    /// <summary>Creates the pool of a template in advance. Does nothing if it exists.</summary>
    void InitPoolingTemplate(Template template, int initialCount = 2);

    /// <summary>
    /// Takes an instance of the template that the component is part of (<see cref="Template.Model"/>), and returns its component of
    /// the type.
    /// </summary>
    T GetFromPool<T>(T component) where T : Component;

    /// <inheritdoc cref="GetFromPool{T}(T)"/>
    T GetFromPool<T>(T component, Vector3 position, Quaternion rotation) where T : Component;

    /// <summary>Takes an instance of the template. It is active, at the top of the scene, and has the scale of the template.</summary>
    SceneObject GetFromPool(Template template);

    /// <inheritdoc cref="GetFromPool(Template)"/>
    SceneObject GetFromPool(Template template, Vector3 position, Quaternion rotation);

    /// <inheritdoc cref="ReturnToPool(SceneObject)"/>
    bool ReturnToPool(Component? component);

    /// <summary>Returns an object to its pool. The result is true if the object is in the pool now, even if it was there before.</summary>
    bool ReturnToPool(SceneObject? pooled);

    /// <inheritdoc cref="ReturnToPoolWithDelay(SceneObject, float)"/>
    bool ReturnToPoolWithDelay(Component? component, float delay);

    /// <summary>
    /// Returns the object to its pool after a delay in seconds of game time, even if it has another user by then. The result is
    /// false if the object is not in use.
    /// </summary>
    bool ReturnToPoolWithDelay(SceneObject? pooled, float delay);

    /// <summary>Calls back once, when the object next returns to its pool. The result is false if the object is not in use.</summary>
    bool AddBeforeReturnEvent(SceneObject? pooled, PoolEvent callback);

    /// <summary>Returns the template of an object in use, or null for any other object.</summary>
    Template? TemplateOf(SceneObject? pooled);
}
