using System.Numerics;

namespace Drelan.Bindwell.Core;

/// <summary>
/// Finds the beans of a scene or of the whole application, and takes prototypes from pools. Components that are not beans reach it
/// through <see cref="SceneContext.Instance"/>. Call it on the game's main thread only.
/// </summary>
/// <remarks>
/// A prototype is a pooled instance of a template, with beans of its own. If it is taken for a master, its beans also find the
/// master's beans, and it returns to its pool together with the master. A missing master, or a bean that belongs to no prototype,
/// stands for the scene. The game itself takes no prototypes; the self-check scenes do.
/// </remarks>
public interface BindwellContext : IBean
{
    /// <summary>
    /// Calls <see cref="IKnowALoss.KnowALoss"/> of the watcher once, when the object of the lost bean next returns to its pool.
    /// </summary>
    void MakeBeanKnowALoss<T>(T watcher, IBean? lostBean) where T : class, IKnowALoss;

    /// <inheritdoc cref="MakeBeanKnowALoss{T}(T, IBean)"/>
    void MakeBeanKnowALoss<T>(T watcher, SceneObject? lostObject, IBean? lostBean = null) where T : class, IKnowALoss;

    /// <summary>
    /// Returns the first bean of the type among all prototypes in use and their masters, up to the given closest master. Null if
    /// there is none.
    /// </summary>
    T? FarBean<T>(IBean? closestMasterBean = null) where T : class;

    /// <summary>
    /// Returns all beans that <see cref="FarBean{T}"/> searches. The beans of a shared master are listed once for each prototype.
    /// </summary>
    IList<T> FarBeans<T>(IBean? closestMasterBean = null) where T : class;

    /// <summary>
    /// Returns the bean that would be injected into the given bean: from its prototype, the masters, the scene or the application.
    /// Throws <see cref="NoSuchBeanException"/> if there is none.
    /// </summary>
    T GetBean<T>(IBean? contextBean = null) where T : class;

    /// <inheritdoc cref="GetBean{T}(IBean)"/>
    T GetBean<T>(SceneObject? ownObject) where T : class;

    /// <summary>Returns a new list of all beans of the type, the nearest first.</summary>
    IList<T> GetBeans<T>(IBean? contextBean = null) where T : class;

    /// <inheritdoc cref="GetBeans{T}(IBean)"/>
    IList<T> GetBeans<T>(SceneObject? ownObject) where T : class;

    /// <summary>Returns the prototype object in use that holds the bean, or null if the bean belongs to no prototype.</summary>
    SceneObject? GetOwnObject(IBean? contextBean);

    /// <summary>Creates a <typeparamref name="T"/> and sets its <see cref="InjectAttribute"/> fields.</summary>
    T InjectDependenciesTo<T>() where T : class;

    /// <inheritdoc cref="InjectDependenciesTo{T}()"/>
    T InjectDependenciesTo<T>(Type type) where T : class;

    /// <summary>Sets the <see cref="InjectAttribute"/> fields of an <see cref="ISubBean"/> and returns it.</summary>
    T InjectDependenciesTo<T>(T target) where T : class;

    /// <summary>
    /// Takes a prototype with a bean of the type from its pool and returns that bean. Null if all instances that the pool may have
    /// are in use.
    /// </summary>
    T? CreatePrototype<T>(IBean? masterBean, SceneObject? parent = null) where T : class;

    /// <inheritdoc cref="CreatePrototype{T}(IBean, SceneObject)"/>
    T? CreatePrototype<T>(Vector3 position, Quaternion rotation, IBean? masterBean, SceneObject? parent = null) where T : class;

    /// <inheritdoc cref="CreatePrototype{T}(IBean, SceneObject)"/>
    T? CreatePrototype<T>(SceneObject? parent = null, SceneObject? masterObject = null) where T : class;

    /// <summary>Takes a prototype of the template from its pool, which is created on first use, and returns its bean of the type.</summary>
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

    /// <param name="position">Position in the world.</param>
    /// <param name="rotation">Rotation in the world.</param>
    /// <param name="parent">The object to place the prototype under. Null places it at the top of the scene.</param>
    /// <param name="masterObject">The prototype in use that the new one belongs to, or null for the scene.</param>
    /// <param name="pool">The pool to take from. Null takes the first one whose prototypes have a bean of the type.</param>
    /// <inheritdoc cref="CreatePrototype{T}(IBean, SceneObject)"/>
    T? CreatePrototype<T>(
        Vector3 position, Quaternion rotation, SceneObject? parent = null, SceneObject? masterObject = null,
        PoolConfig? pool = null)
        where T : class;

    /// <summary>Registers a template, so that its prototypes are found by the types of their beans. Creates no instances yet.</summary>
    PoolConfig InitPoolingTemplate(Template template, int initialCount = 2);

    /// <summary>
    /// Calls back once, when the prototype of the bean next returns to its pool. Returns false if the bean belongs to no prototype
    /// in use.
    /// </summary>
    bool AddBeforeReturnEvent(IBean? bean, ContextEvent callback);

    /// <inheritdoc cref="AddBeforeReturnEvent(IBean, ContextEvent)"/>
    bool AddBeforeReturnEvent(SceneObject? ownObject, ContextEvent callback, IBean? bean = null);

    /// <summary>Returns a prototype to its pool, after those that were taken for it. The result is false if it is not in use.</summary>
    bool ReturnBean(SceneObject? ownObject);

    /// <inheritdoc cref="ReturnBean(SceneObject)"/>
    bool ReturnBean(IBean? bean);

    /// <summary>
    /// Returns the prototype of the bean to its pool after a delay in seconds of game time, even if it has another user by then.
    /// </summary>
    bool ReturnBeanWithDelay(IBean? bean, float delay);

    /// <inheritdoc cref="ReturnBeanWithDelay(IBean, float)"/>
    bool ReturnBeanWithDelay(SceneObject? ownObject, float delay);

    /// <summary>Returns the template of a prototype in use, or null for any other object.</summary>
    Template? TemplateOf(SceneObject? ownObject);

    /// <summary>Whether missing beans are replaced by substitutes from <see cref="Mocks"/>.</summary>
    bool IsTest();
}
