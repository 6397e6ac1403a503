using Drelan.Bindwell.Core;

namespace Drelan.Bindwell.Test;

public interface ITestBean : IBean
{
    string DoWork2();
}

public interface ITestBeanTwo : IBean
{
    string DoWorkForTwo();
}

public interface IProtoOne : IBean
{
    string DoWork();
}

public interface IHierarchyBean : IBean
{
    string DoWork();
}

public interface ISlaveBean : IBean
{
    string DoWork();
}

public interface ICollectionInject : IBean;

[PostResolveDependency]
public sealed class TestBean : Component, ITestBean, IKnowALoss, IPostResolved
{
    [Inject] public readonly ITestBeanTwo AttrBeanInject = null!;

    public int PostResolvedCount { get; private set; }

    public int KnowALossCall { get; private set; }

    public string DoWork() => "DoWork";

    public string DoWork2() => "DoWork2";

    public void PostResolved() => PostResolvedCount++;

    public void KnowALoss(SceneObject lostObject, IBean? lostBean) => KnowALossCall++;
}

[PostResolveDependency]
public sealed class TestBeanTwo : Component, ITestBeanTwo
{
    [Inject] public readonly ITestBeanTwo AttrBeanInject = null!;

    /// <summary>
    /// A second template with a <see cref="SlaveBean3"/>, with which tests check that pools of equal beans are not confused.
    /// </summary>
    public Template? PrefabWithSlaveBean3 { get; set; }

    public string DoWorkForTwo() => "DoWorkForTwo";
}

public abstract class SingletonBeanWithInjectsBase : Component, IBean
{
    public virtual string DoWork() => "To be overriden";
}

public sealed class SingletonBeanWithInjects : SingletonBeanWithInjectsBase
{
    [Inject] public readonly TestBean TestBean = null!;
    [Inject] public readonly ITestBean TestBeanByInterface = null!;
    [Inject] public readonly ITestBeanTwo[] TestBeanTwoArray = null!;
    [Inject] public readonly ICollection<ITestBeanTwo> TestBeanTwoCollection = null!;

    public override string DoWork() => "singletonBeanWithInjects.DoWork";

    public string DoWork2() => "DoWork2";
}

public abstract class AbstractPrototypeBean : Component, IBean
{
    public abstract string DoWork();
}

public sealed class PrototypeBean : AbstractPrototypeBean, IProtoOne, IPreReturned
{
    [Inject] public readonly IHierarchyBean HierarchyBean = null!;
    [Inject] public readonly PrototypeBean2 BeanOnInactiveGameObject = null!;

    public int PreReturnedInvokeCount { get; private set; }

    public override string DoWork() => "PrototypeBean.DoWork";

    public void PreReturned() => PreReturnedInvokeCount++;
}

/// <summary>Not sealed, so that tests can substitute it.</summary>
[PostResolveDependency]
public class PrototypeBean2 : Component, IKnowALoss, IPostResolved
{
    public int PostResolvedInvokeCount { get; private set; }

    public int KnowALossCall { get; private set; }

    public void PostResolved() => PostResolvedInvokeCount++;

    public void KnowALoss(SceneObject lostObject, IBean? lostBean) => KnowALossCall++;
}

public sealed class HierarchyBean : Component, IHierarchyBean
{
    [Inject] public readonly IProtoOne ProtoOne = null!;
    [Inject] public readonly ITestBean TestBean = null!;

    public string DoWork() => "HierarchyBean.DoWork";
}

public sealed class SlaveBean : Component, ISlaveBean
{
    [Inject] public readonly BindwellContext Context = null!;
    [Inject] public readonly IProtoOne[] PrototypeBean = null!;
    [Inject] public readonly ITestBean TestBeanOne = null!;

    public string DoWork() => "SlaveBean.DoWork";
}

public sealed class SlaveBean2 : Component, ISlaveBean
{
    [Inject] public readonly IProtoOne[] PrototypeBean = null!;
    [Inject] public readonly ITestBean TestBeanOne = null!;

    public string DoWork() => "SlaveBean2.DoWork";
}

public sealed class SlaveBean3 : Component, ISlaveBean
{
    [Inject] public readonly IProtoOne[] PrototypeBean = null!;
    [Inject] public readonly ITestBean TestBeanOne = null!;

    public string DoWork() => "SlaveBean3.DoWork";
}

public class CollectionInjectBean : Component, ICollectionInject
{
    [Inject] public readonly ICollectionInject[] ArrayBeans = null!;
    [Inject] public readonly ICollectionInject Self = null!;
}

public sealed class CollectionInjectProto : CollectionInjectBean;

public sealed class CollectionInjectSlave : CollectionInjectBean;
