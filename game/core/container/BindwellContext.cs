using System.Numerics;

namespace Drelan.Bindwell.Core;

/// <summary>
/// The beans of a scene or of the whole application. Beans have their services injected; components that are no beans
/// reach the context through <see cref="SceneContext.Instance"/>. All of it is for the game's own thread.
/// </summary>
/// <remarks>
/// A prototype is an object taken from a pool of a template's instances, with beans of its own. Taken for a master, its beans
/// also find the master's beans, and it goes back to its pool when the master does. No master, or a bean that
/// is no prototype's, means the scene.
/// </remarks>
public interface BindwellContext : IBean
{
    /// <summary>Tells the watcher once, when the object of the other bean next goes back to its pool.</summary>
    void MakeBeanKnowALoss<T>(T watcher, IBean? lostBean) where T : class, IKnowALoss;

    /// <inheritdoc cref="MakeBeanKnowALoss{T}(T, IBean)"/>
    void MakeBeanKnowALoss<T>(T watcher, SceneObject? lostObject, IBean? lostBean = null) where T : class, IKnowALoss;

    /// <summary>The first bean of the type in any prototype in use or in its masters, up to the closest master given.</summary>
    T? FarBean<T>(IBean? closestMasterBean = null) where T : class;

    /// <summary>All beans that <see cref="FarBean{T}"/> looks through; those of shared masters once for each prototype.</summary>
    IList<T> FarBeans<T>(IBean? closestMasterBean = null) where T : class;

    /// <summary>
    /// The bean of that type as the given bean would have it injected: from its own prototype, its masters, the scene, the
    /// application. Throws <see cref="NoSuchBeanException"/> when there is none.
    /// </summary>
    T GetBean<T>(IBean? contextBean = null) where T : class;

    /// <inheritdoc cref="GetBean{T}(IBean)"/>
    T GetBean<T>(SceneObject? ownObject) where T : class;

    /// <summary>All beans of that type, nearest first. The list is the caller's.</summary>
    IList<T> GetBeans<T>(IBean? contextBean = null) where T : class;

    /// <inheritdoc cref="GetBeans{T}(IBean)"/>
    IList<T> GetBeans<T>(SceneObject? ownObject) where T : class;

    /// <summary>The prototype object in use that holds the bean; none for all other beans.</summary>
    SceneObject? GetOwnObject(IBean? contextBean);

    /// <summary>Makes a <typeparamref name="T"/> and sets its fields.</summary>
    T InjectDependenciesTo<T>() where T : class;

    /// <inheritdoc cref="InjectDependenciesTo{T}()"/>
    T InjectDependenciesTo<T>(Type type) where T : class;

    /// <summary>Sets the <see cref="InjectAttribute"/> fields of an <see cref="ISubBean"/> and returns it.</summary>
    T InjectDependenciesTo<T>(T target) where T : class;

    /// <summary>Takes a prototype that has a bean of that type. None when all instances the pool may have are in use.</summary>
    T? CreatePrototype<T>(IBean? masterBean, SceneObject? parent = null) where T : class;

    /// <inheritdoc cref="CreatePrototype{T}(IBean, SceneObject)"/>
    T? CreatePrototype<T>(Vector3 position, Quaternion rotation, IBean? masterBean, SceneObject? parent = null) where T : class;

    /// <inheritdoc cref="CreatePrototype{T}(IBean, SceneObject)"/>
    T? CreatePrototype<T>(SceneObject? parent = null, SceneObject? masterObject = null) where T : class;

    /// <summary>Takes a prototype of that template, whose pool is made on first use.</summary>
    T? CreatePrototypeFromTemplate<T>(Template template, SceneObject? parent = null, SceneObject? masterObject = null) where T : class;

    /// <inheritdoc cref="CreatePrototypeFromTemplate{T}(Template, SceneObject, SceneObject)"/>
    T? CreatePrototypeFromTemplate<T>(Template template, SceneObject? parent, IBean? masterBean) where T : class;

    /// <inheritdoc cref="CreatePrototypeFromTemplate{T}(Template, SceneObject, SceneObject)"/>
    T? CreatePrototypeFromTemplate<T>(
        Template template, Vector3 position, Quaternion rotation, SceneObject? parent = null, SceneObject? masterObject = null)
        where T : class;

    /// <inheritdoc cref="CreatePrototypeFromTemplate{T}(Template, SceneObject, SceneObject)"/>
    T? CreatePrototypeFromTemplate<T>(Template template, Vector3 position, Quaternion rotation, SceneObject? parent, IBean? masterBean)
        where T : class;

    /// <param name="position">In the world.</param>
    /// <param name="rotation">In the world.</param>
    /// <param name="parent">Where it is placed; none puts it at the top of the scene.</param>
    /// <param name="masterObject">A prototype in use.</param>
    /// <param name="pool">None means the first one that has beans of that type.</param>
    /// <inheritdoc cref="CreatePrototype{T}(IBean, SceneObject)"/>
    T? CreatePrototype<T>(
        Vector3 position, Quaternion rotation, SceneObject? parent = null, SceneObject? masterObject = null,
        PoolConfig? pool = null)
        where T : class;

    /// <summary>Makes the bean types of a template known, without any instances yet.</summary>
    PoolConfig InitPoolingTemplate(Template template, int initialCount = 2);

    /// <summary>Calls back once, when the prototype of that bean next goes back. False when it is none in use.</summary>
    bool AddBeforeReturnEvent(IBean? bean, ContextEvent callback);

    /// <inheritdoc cref="AddBeforeReturnEvent(IBean, ContextEvent)"/>
    bool AddBeforeReturnEvent(SceneObject? ownObject, ContextEvent callback, IBean? bean = null);

    /// <summary>Gives a prototype back to its pool, those taken for it first. False when it is none in use.</summary>
    bool ReturnBean(SceneObject? ownObject);

    /// <inheritdoc cref="ReturnBean(SceneObject)"/>
    bool ReturnBean(IBean? bean);

    /// <summary>Gives it back after that many seconds of game time, whoever uses it then.</summary>
    bool ReturnBeanWithDelay(IBean? bean, float delay);

    /// <inheritdoc cref="ReturnBeanWithDelay(IBean, float)"/>
    bool ReturnBeanWithDelay(SceneObject? ownObject, float delay);

    /// <summary>The template of a prototype in use; none for any other object.</summary>
    Template? TemplateOf(SceneObject? ownObject);

    /// <summary>Missing beans are answered with substitutes.</summary>
    bool IsTest();
}
