using System.Numerics;

namespace Drelan.Bindwell.Core;

/// <summary>What the contexts of a scene and of the application have in common.</summary>
public abstract class BaseBindwellContext : Component, BindwellContext
{
    public sealed class PoolConfig;

    public void MakeBeanKnowALoss<T>(T watcher, IBean? lostBean) where T : class, IKnowALoss => throw new NotImplementedException();

    public void MakeBeanKnowALoss<T>(T watcher, SceneObject? lostObject, IBean? lostBean = null) where T : class, IKnowALoss =>
        throw new NotImplementedException();

    public T? FarBean<T>(IBean? closestMasterBean = null) where T : class => throw new NotImplementedException();

    public IList<T> FarBeans<T>(IBean? closestMasterBean = null) where T : class => throw new NotImplementedException();

    public T GetBean<T>(IBean? contextBean = null) where T : class => throw new NotImplementedException();

    public T GetBean<T>(SceneObject? ownObject) where T : class => throw new NotImplementedException();

    public IList<T> GetBeans<T>(IBean? contextBean = null) where T : class => throw new NotImplementedException();

    public IList<T> GetBeans<T>(SceneObject? ownObject) where T : class => throw new NotImplementedException();

    public SceneObject? GetOwnObject(IBean? contextBean) => throw new NotImplementedException();

    public T InjectDependenciesTo<T>() where T : class => throw new NotImplementedException();

    public T InjectDependenciesTo<T>(Type type) where T : class => throw new NotImplementedException();

    public T InjectDependenciesTo<T>(T target) where T : class => throw new NotImplementedException();

    public T? CreatePrototype<T>(IBean? masterBean, SceneObject? parent = null) where T : class => throw new NotImplementedException();

    public T? CreatePrototype<T>(Vector3 position, Quaternion rotation, IBean? masterBean, SceneObject? parent = null) where T : class =>
        throw new NotImplementedException();

    public T? CreatePrototype<T>(SceneObject? parent = null, SceneObject? masterObject = null) where T : class =>
        throw new NotImplementedException();

    public T? CreatePrototypeFromTemplate<T>(Template template, SceneObject? parent = null, SceneObject? masterObject = null)
        where T : class => throw new NotImplementedException();

    public T? CreatePrototypeFromTemplate<T>(Template template, SceneObject? parent, IBean? masterBean) where T : class =>
        throw new NotImplementedException();

    public T? CreatePrototypeFromTemplate<T>(
        Template template, Vector3 position, Quaternion rotation, SceneObject? parent = null, SceneObject? masterObject = null)
        where T : class => throw new NotImplementedException();

    public T? CreatePrototypeFromTemplate<T>(
        Template template, Vector3 position, Quaternion rotation, SceneObject? parent, IBean? masterBean)
        where T : class => throw new NotImplementedException();

    public T? CreatePrototype<T>(
        Vector3 position, Quaternion rotation, SceneObject? parent = null, SceneObject? masterObject = null, PoolConfig? pool = null)
        where T : class => throw new NotImplementedException();

    public PoolConfig InitPoolingTemplate(Template template, int initialCount = 2) => throw new NotImplementedException();

    public bool AddBeforeReturnEvent(IBean? bean, ContextEventProcessor.ContextEvent callback) => throw new NotImplementedException();

    public bool AddBeforeReturnEvent(SceneObject? ownObject, ContextEventProcessor.ContextEvent callback, IBean? bean = null) =>
        throw new NotImplementedException();

    public bool ReturnBean(SceneObject? ownObject) => throw new NotImplementedException();

    public bool ReturnBean(IBean? bean) => throw new NotImplementedException();

    public bool ReturnBeanWithDelay(IBean? bean, float delay) => throw new NotImplementedException();

    public bool ReturnBeanWithDelay(SceneObject? ownObject, float delay) => throw new NotImplementedException();

    public Template? TemplateOf(SceneObject? ownObject) => throw new NotImplementedException();

    public bool IsTest() => throw new NotImplementedException();
}
