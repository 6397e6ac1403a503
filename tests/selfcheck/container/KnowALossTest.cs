using System.Collections;
using Drelan.Bindwell.Test.Hack;
using Drelan.Kesh.Common.TestHelpers;
using NSubstitute;

namespace Drelan.Bindwell.Test.Integration.KnowALoss;

/// <summary>The loss of a prototype is reported once, and only to beans that still exist.</summary>
public sealed class KnowALossTest : BaseLoadSceneForTest
{
    protected override string SceneName => "KnowALossTestScene";

    private KnowALossBean Watcher => context.GetBean<KnowALossBean>();

    [SelfCheckScenario]
    public IEnumerator Singleton_know_for_Slave_bean_on_master_bean_return()
    {
        yield return InitSceneAndMocks(out var losses);
        var (master, slave) = CreateBoth();
        context.MakeBeanKnowALoss(Watcher, slave);
        context.ReturnBean(master);
        Assert.Equal((master, slave), CreateBoth());
        context.ReturnBean(master);
        losses.Received(1).KnowALoss(slave.SceneObject, slave);
        Assert.Single(losses.ReceivedCalls());
    }

    [SelfCheckScenario]
    public IEnumerator Singleton_know_for_Slave_and_Master_beans_return()
    {
        yield return InitSceneAndMocks(out var losses);
        var (master, slave) = CreateBoth();
        context.MakeBeanKnowALoss(Watcher, slave);
        context.MakeBeanKnowALoss(Watcher, master);
        for (var i = 0; i < 2; i++)
        {
            context.ReturnBean(master);
            Received.InOrder(() =>
            {
                losses.KnowALoss(slave.SceneObject, slave);
                losses.KnowALoss(master.SceneObject, master);
            });
            Assert.Equal(2, losses.ReceivedCalls().Count());
            Assert.Equal((master, slave), CreateBoth());
        }
    }

    [SelfCheckScenario]
    public IEnumerator Not_known_by_removed_prototype_bean()
    {
        yield return InitSceneAndMocks(out var losses);
        var (master, slave) = CreateBoth();
        var gone = context.CreatePrototype<KnowALossProto>(Watcher)!;
        context.MakeBeanKnowALoss(gone, slave);
        context.ReturnBean(gone);
        // The same object is in use again when the loss is reported, but by a bean that never asked for reports.
        Assert.Same(gone, context.CreatePrototype<KnowALossProto>(Watcher));
        context.ReturnBean(master);
        Assert.Empty(losses.ReceivedCalls());
    }

    private IEnumerator InitSceneAndMocks(out IKnowALossProcessor processor)
    {
        processor = TestUtils.Mock<IKnowALossProcessor>();
        TestUtils.Mock<IHierarchyBean>();
        TestUtils.Mock<PrototypeBean2>();
        TestUtils.Mock<ITestBean>();
        return LoadScene();
    }

    private (PrototypeBean Master, SlaveBean Slave) CreateBoth()
    {
        var master = context.CreatePrototype<PrototypeBean>(Watcher)!;
        return (master, context.CreatePrototype<SlaveBean>(master)!);
    }
}
