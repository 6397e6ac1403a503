using Drelan.Bindwell.Core;
using Drelan.Bindwell.Example;
using Drelan.Bindwell.Test;
using Drelan.Bindwell.Test.Dependency;
using Drelan.Bindwell.Test.Integration;
using Drelan.Bindwell.Test.Integration.Hooks;
using Drelan.Bindwell.Test.Integration.InitGlobalContext;
using Drelan.Bindwell.Test.Integration.MocksAutoCreationTest;
using Drelan.Bindwell.Test.SingletonAnnotation;
using NSubstitute;

namespace Drelan.Kesh.Tests.Core.Container;

public sealed class SelfCheckTests
{
    [Fact]
    public void Beans_are_found_by_class_interface_and_collection()
    {
        using var game = TestGame.SelfCheck("BindwellTest");
        game.In(() =>
        {
            var context = SceneContext.Instance;
            var bean = context.GetBean<SingletonBeanWithInjects>();
            var two = context.GetBeans<ITestBeanTwo>();
            Assert.Equal(2, two.Distinct().Count());
            Assert.Equal(two, bean.TestBeanTwoArray);
            Assert.Equal(two, bean.TestBeanTwoCollection);
            Assert.Same(context.GetBean<TestBean>(), bean.TestBean);
            Assert.Same(context.GetBean<ITestBean>(), bean.TestBeanByInterface);
            Assert.Equal("singletonBeanWithInjects.DoWork", context.GetBean<SingletonBeanWithInjectsBase>().DoWork());
            Assert.Same(two[0], context.GetBean<InkoveOrderBean>().PrivateAttrBeanInject);
            Assert.Equal(1, bean.TestBean.PostResolvedCount);
        });
    }

    [Fact]
    public void Only_marked_roots_are_scanned()
    {
        using var game = TestGame.SelfCheck("SceneScanTest");
        var inside = (InsideBean)game.Bean<IInsideBean>();
        var marked = game.Bean<OnSceneBean>();
        Assert.Same(marked, inside.OnSceneBean);
        Assert.Same(inside, game.Bean<ISaBean>().GetBean());
        Assert.Same(inside, marked.InsideBean);
        Assert.True(inside.IsActive && marked.IsActive);
        Assert.Equal(
            "Couldn't resolve bean by type: Drelan.Bindwell.Test.SingletonAnnotation.OnSceneBean2",
            Assert.Throws<NoSuchBeanException>(game.Bean<OnSceneBean2>).Message);
    }

    [Fact]
    public void Prototypes_are_had_by_any_of_their_types_and_from_any_template()
    {
        using var game = TestGame.SelfCheck("BindwellTest");
        game.In(() =>
        {
            var context = SceneContext.Instance;
            var scene = context.GetBean<TestBean>();
            Assert.Equal("PrototypeBean.DoWork", context.CreatePrototype<IProtoOne>(scene)!.DoWork());
            Assert.Equal("PrototypeBean.DoWork", context.CreatePrototype<AbstractPrototypeBean>(scene)!.DoWork());
            var master = context.CreatePrototype<PrototypeBean>(scene)!;
            Assert.Same(master.SceneObject.Child("Hierarchy")!.Get<HierarchyBean>(), master.HierarchyBean);
            Assert.Same(master.SceneObject.Child("Inactive")!.Get<PrototypeBean2>(), master.BeanOnInactiveObject);
            var slave = context.CreatePrototype<SlaveBean>(master, master.SceneObject)!;
            Assert.Same(master.SceneObject, slave.SceneObject.Parent);
            Assert.Same(context, slave.Context);
            Assert.Same(master, Assert.Single(slave.PrototypeBean));

            var templates = game.Engine.Templates;
            var one = context.CreatePrototypeFromTemplate<SlaveBean3>(templates["BindwellTest/ProtoSlave3"])!;
            var other = context.CreatePrototypeFromTemplate<SlaveBean3>(context.GetBean<TestBeanTwo>().PrefabWithSlaveBean3!)!;
            Assert.NotSame(one, other);
            Assert.Same(templates["OtherProtoSlave3"], context.TemplateOf(other.SceneObject));
        });
    }

    [Fact]
    public void Far_beans_are_found_through_the_masters()
    {
        using var game = TestGame.SelfCheck("BindwellTest");
        game.In(() =>
        {
            var context = SceneContext.Instance;
            Assert.Null(context.FarBean<SlaveBean2>());
            Assert.Empty(context.FarBeans<ISlaveBean>());
            Assert.Throws<NoSuchBeanException>(() => context.FarBean<IInsideBean>());
            var master = context.CreatePrototype<PrototypeBean>(context.GetBean<TestBean>())!;
            var first = context.CreatePrototype<SlaveBean>(master, master.SceneObject)!;
            var second = context.CreatePrototype<SlaveBean2>(master)!;
            Assert.Same(second, context.FarBean<SlaveBean2>(master));
            Assert.Equal([first, second], context.FarBeans<ISlaveBean>());
        });
    }

    [Fact]
    public void Collections_grow_along_the_masters()
    {
        using var game = TestGame.SelfCheck("BindwellTest");
        game.In(() =>
        {
            var context = SceneContext.Instance;
            var scene = context.GetBean<CollectionInjectBean>();
            var master = context.CreatePrototype<CollectionInjectProto>(scene)!;
            var slave = context.CreatePrototype<CollectionInjectSlave>(master)!;
            Assert.Equal([scene], scene.ArrayBeans);
            Assert.Equal([master, scene], master.ArrayBeans);
            Assert.Equal([slave, master, scene], slave.ArrayBeans);
            Assert.All([scene, master, slave], bean => Assert.Same(bean, bean.Self));
        });
    }

    [Fact]
    public void Beans_start_in_waves_after_those_they_name()
    {
        using var game = TestGame.SelfCheck("DependencyTestScene");
        Assert.Equal("D E G B C F A", string.Join(' ', game.Bean<CallOrder>().Calls.Select(type => type.Name["Bean".Length..])));
    }

    [Fact]
    public void Beans_may_wait_for_any_interface()
    {
        using var game = TestGame.SelfCheck("DependencyInterfaceTestScene");
        Assert.True(game.Bean<Bindwell.Test.Dependency.DependencyInterface.BeanA>().IsStarted);
    }

    [Fact]
    public void Beans_of_a_scene_and_of_the_application_do_not_wait_for_each_other()
    {
        using var game = TestGame.SelfCheck("GlobalBeanIgnoreTestScene1");
        game.Open("GlobalBeanIgnoreTestScene2");
        Assert.True(game.Bean<Bindwell.Test.Dependency.GlobalBeanIgnore.SceneBean>().IsStarted);
    }

    [Fact]
    public void A_ring_of_injections_is_told_and_does_not_stop_the_scene()
    {
        using var game = TestGame.SelfCheck("InjectLoopTest");
        Assert.Equal(
            "Can not post resolve beans: [InjectLoopBean1 (Drelan.Bindwell.Test.Dependency.InjectLoop.InjectLoopBean1), "
            + "InjectLoopBean2 (Drelan.Bindwell.Test.Dependency.InjectLoop.InjectLoopBean2), "
            + "InjectLoopBean3 (Drelan.Bindwell.Test.Dependency.InjectLoop.InjectLoopBean3), ].\nInjects loop found.",
            Assert.Single(game.Log, entry => entry.Level == LogLevel.Warning).Text);
    }

    [Fact]
    public void Prototypes_are_told_of_each_use()
    {
        var hooks = Substitute.For<IHookProcessor>();
        using var game = TestGame.SelfCheck("HooksTestScene", () => Mocks.Add<IHookProcessor>(hooks));
        hooks.Received(1).PostResolved();
        game.In(() => Assert.True(SceneContext.Instance.ReturnBean(SceneContext.Instance.CreatePrototype<HooksProto>())));
        hooks.Received(2).PostResolved();
        hooks.Received(1).PreReturned();
    }

    [Fact]
    public void A_lost_prototype_is_told_once_and_only_to_those_still_there()
    {
        var losses = Substitute.For<IKnowALossProcessor>();
        using var game = TestGame.SelfCheck("KnowALossTestScene", () => Mocks.Add<IKnowALossProcessor>(losses));
        game.In(() =>
        {
            var context = SceneContext.Instance;
            var scene = context.GetBean<KnowALossBean>();
            var master = context.CreatePrototype<PrototypeBean>(scene)!;
            var slave = context.CreatePrototype<SlaveBean>(master)!;
            var gone = context.CreatePrototype<KnowALossProto>(scene)!;
            context.MakeBeanKnowALoss(scene, slave);
            context.MakeBeanKnowALoss(scene, master);
            context.MakeBeanKnowALoss(gone, slave);
            // The same object is in use again when the loss comes, but by somebody who never asked.
            context.ReturnBean(gone);
            Assert.Same(gone, context.CreatePrototype<KnowALossProto>(scene));
            for (var i = 0; i < 2; i++)
            {
                context.ReturnBean(master);
                Received.InOrder(() =>
                {
                    losses.KnowALoss(slave.SceneObject, slave);
                    losses.KnowALoss(master.SceneObject, master);
                });
                Assert.Equal(2, losses.ReceivedCalls().Count());
                Assert.Same(master, context.CreatePrototype<PrototypeBean>(scene));
                Assert.Same(slave, context.CreatePrototype<SlaveBean>(master));
            }
        });
    }

    [Fact]
    public void One_field_gets_the_first_substitute_and_a_list_gets_all()
    {
        IMockedBean[] substitutes = [Substitute.For<IMockedBean>(), Substitute.For<IMockedBean>()];
        using var game = TestGame.SelfCheck("MocksTestScene", () => Array.ForEach(substitutes, Mocks.Add<IMockedBean>));
        substitutes[0].Received(2).DoWork();
        substitutes[1].Received(1).DoWork();
    }

    [Fact]
    public void A_substitute_is_made_where_there_is_none()
    {
        var calculator = Substitute.For<IMockCalculator>();
        calculator.Add(0, 0).ReturnsForAnyArgs(10);
        using var game = TestGame.SelfCheck("MocksAutoCreationTestScene", () => Mocks.Add<IMockCalculator>(calculator));
        var initiator = game.Bean<ITestMocksCreationInitiator>();
        initiator.CreateObject("String 1");
        initiator.CreateObject("String 2");
        initiator.UndoAll();
        Assert.Equal(10, initiator.Calculator.Add(10, 5));
        game.Bean<IPoolManager>().Received().GetFromPool("String 2");
    }

    [Fact]
    public void The_example_asks_for_its_enemies()
    {
        using var game = TestGame.SelfCheck("ExampleTestScene");
        game.Bean<IPoolManager>().ReceivedWithAnyArgs(10).GetFromPool("");
    }

    [Fact]
    public void Copies_made_by_hand_live_for_five_seconds()
    {
        using var game = new TestGame();
        game.Open(scene => scene.Object("spawner", o => o.With<SpaceKeySpawner>(spawner => spawner.TestObject = new("Copy", t => t))));
        var keys = game.Engine.Module<InputDevices>().Script;
        keys.Tap(Key.Space);
        game.Step(50);
        keys.Tap(Key.Space);
        game.Step();
        Assert.Equal(2, Copies());
        game.Step(220);
        Assert.Equal(1, Copies());

        int Copies() => game.Engine.Scenes.Active.Roots.Count(root => root.Name == "Copy(Clone)");
    }

    [Fact]
    public void Beans_of_the_application_serve_every_scene()
    {
        using var game = TestGame.SelfCheck("GlobalContextTestScene");
        game.Open("GlobalContextTestScene2");
        var prototype = game.In(() =>
        {
            var global = SceneContext.Instance.GetBean<GlobalBean>();
            Assert.True(global.IsActive && global.GlobalBean2.IsAlive());
            Assert.True(SceneContext.Instance.GetBean<SingletonBean>().IsStarted);
            Assert.NotNull(SceneContext.Instance.GetBean<OnSceneBean>().InsideBean);
            Assert.Same(global, SceneContext.Instance.CreatePrototype<PrototypeBean3>()!.GlobalBean);
            return GlobalContext.Instance.CreatePrototype<GlobalPrototypeBean>()!;
        });
        Assert.Same(game.In(() => GlobalContext.Instance), prototype.Context);
        game.Open(_ => { });
        Assert.True(prototype.IsAlive() && prototype.GlobalBean2.IsAlive());
    }

    [Fact]
    public void A_scene_opened_alone_fetches_the_application_first()
    {
        using var game = TestGame.SelfCheck("GlobalContextTestScene2");
        Assert.False(game.In(() => SceneContext.Instance.SingletonContext.ContainsKey(typeof(SingletonBean))));
        game.Step();
        var bean = game.Bean<SingletonBean>();
        Assert.True(bean is { IsStarted: true, IsActive: true });
        Assert.NotNull(bean.GlobalBean2);

        // Another one brings nothing with it, and starts nothing again.
        game.In(() => game.Engine.Scenes.Load("GlobalContextTestScene", LoadMode.Additive));
        game.Step(2);
        Assert.Empty(game.Engine.Scenes.Find("GlobalContextTestScene")!.Roots);
        Assert.Single(game.In(() => SceneContext.Instance.GetBeans<GlobalBean>()));
    }

    [Fact]
    public void Beans_get_the_application_that_their_scene_has_fetched()
    {
        using var game = TestGame.SelfCheck("LocalInitiatorTestScene");
        game.Step();
        var initiator = game.Bean<InitiatorBean>();
        Assert.True(game.In(initiator.ReadyToWork));
        game.In(() => game.Engine.Scenes.Load("InitableGlobalScene", LoadMode.Additive));
        game.Step(2);
        Assert.Same(initiator.InitableGlobalBean, Assert.Single(game.In(() => SceneContext.Instance.GetBeans<IInitableGlobalBean>())));
    }
}
