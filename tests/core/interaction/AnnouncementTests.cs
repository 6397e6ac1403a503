using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Pool;
using Drelan.Kesh.Global.Loading;
using Drelan.Kesh.Global.YesNoView;
using Drelan.Kesh.Mission.CommonGameUI.Announcements;
using Drelan.Kesh.Mission.CommonGameUI.UIBlackout;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.InviteFriend;
using Drelan.Kesh.Mission.Items;
using NSubstitute;

namespace Drelan.Kesh.Tests.Core.Interaction;

public sealed class AnnouncementTests : IDisposable
{
    /// <summary>Has run for a month, in which nothing may have become slower or less smooth.</summary>
    private readonly TestGame game = new(new() { Width = 1920, Height = 1080 }, engine => engine.Clock.StartAt(30 * 86400));
    private SceneObject canvas = null!;

    public AnnouncementTests()
    {
        game.Open(scene => scene
            .Object("Pool", o => o.With<PoolManager>())
            .Object(canvas = InterfaceBuilding.Element("Canvas"), root => root.With<Canvas>().With<AnnouncementsManager>(SetUp))
            .Object("Context", o => o.With<SceneContext>(context =>
            {
                var bag = Substitute.For<IInventoryManager>();
                bag.GetScreenButtonPosition().Returns(new Vector2(1000, 0));
                Mocks.Add<IInventoryManager>(bag);
                context.IsTestContext = true;
                context.SingletonBeanPresetObjects = [scene.Scene.Find("Pool")!, canvas];
            })));
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void Icons_of_a_pick_up_start_one_after_another_and_arrive_together()
    {
        var item = Substitute.For<IItemInfo>();
        item.GetIcon().Returns("log:wood");
        game.In(() => game.Bean<IAnnouncementsManager>().ShowInventoryItemAnnouncement(item, 10, new(200, 500, 0)));
        game.In(() => game.Bean<IAnnouncementsManager>().ShowInventoryItemAnnouncement(item, 10, default));

        // Runs for 0.7 seconds, in steps of 0.02.
        var counts = new List<int>();
        for (var frame = 1; frame <= 36; frame++)
        {
            game.Step();
            counts.Add(Shown<ImageAnnouncement>().Count);
        }
        Assert.Equal([1, 2, 3, 0], counts.Distinct());
        Assert.Equal(3, counts[33]);
        Assert.Equal(0, counts[35]);
    }

    [Fact]
    public void Messages_are_shown_one_at_a_time_while_damage_numbers_overlap()
    {
        var announcements = game.Bean<IAnnouncementsManager>();
        game.In(() =>
        {
            announcements.ShowAnnouncement("first");
            announcements.ShowAnnouncement("dropped");
            announcements.ShowDamageAnnouncement("5", Color.White, new(1, 2, 0), isCritical: false);
            announcements.ShowDamageAnnouncement("50", Color.White, new(1, 2, 0), isCritical: true);
        });
        Assert.Equal(["first", "5", "50"], Shown<TextAnnouncement>().Select(text => text.Label.Text));
        Assert.Equal(new Vector3(960, 540, 0), Shown<TextAnnouncement>()[0].Transform.Position);

        game.Step(40);
        Assert.Equal(0.4f, Shown<TextAnnouncement>()[0].Label.Color.A, 0.02f);
        game.Step(12);
        Assert.Empty(Shown<TextAnnouncement>());
        game.In(() =>
        {
            var hidden = InterfaceBuilding.Element("Hidden");
            hidden.SetParent(canvas);
            hidden.SetActive(false);
            announcements.ShowAnnouncement("unseen", hidden, Color.White, isCurved: false);
            announcements.ShowAnnouncement("second");
        });
        Assert.Equal("second", Assert.Single(Shown<TextAnnouncement>()).Label.Text);
    }

    [Fact]
    public void Important_messages_wait_for_their_turn_and_are_dropped_if_they_are_outdated_by_then()
    {
        var announcements = game.Bean<IAnnouncementsManager>();
        game.In(() =>
        {
            announcements.ShowAnnouncement("first");
            announcements.TellInTurn("outdated", Color.White, () => false);
            foreach (var text in new[] { "second", "third", "second" })
                announcements.TellInTurn(text);
        });
        var seen = new List<string>();
        for (var frame = 0; frame < 250; frame++)
        {
            game.Step();
            seen.AddRange(Shown<TextAnnouncement>().Select(text => text.Label.Text).Where(text => !seen.Contains(text)));
            Assert.InRange(Shown<TextAnnouncement>().Count, 0, 1);
        }
        Assert.Equal(["first", "second", "third"], seen);
        Assert.Empty(Shown<TextAnnouncement>());
    }

    [Fact]
    public void An_important_message_waits_while_it_would_be_covered_and_stays_in_front_of_screens_that_open()
    {
        Action<bool>[] covers =
        [
            dark => game.Bean<IBlackoutPanelView>().IsActive().Returns(dark),
            asks => game.Bean<IYesNoView>().IsActive().Returns(asks),
            asks => game.Bean<IInviteFriendView>().IsAsking.Returns(asks),
            loads => game.Bean<ILoadingUIController>().IsOpen().Returns(loads),
        ];
        game.In(() => game.Bean<IAnnouncementsManager>().TellInTurn("news"));
        foreach (var cover in covers)
        {
            cover(true);
            game.Step(10);
            Assert.Empty(Shown<TextAnnouncement>());
            cover(false);
        }
        game.Step();
        game.In(() => InterfaceBuilding.Element("Screen").SetParent(canvas));
        game.Step();
        Assert.Same(canvas.Children[^1], Assert.Single(Shown<TextAnnouncement>()).SceneObject);

        // It also waits if it is covered later, and goes on afterwards.
        foreach (var cover in covers)
        {
            cover(true);
            game.Step(100);
            Assert.Equal(1, Assert.Single(Shown<TextAnnouncement>()).Label.Color.A);
            cover(false);
        }
        game.Step(100);
        Assert.Empty(Shown<TextAnnouncement>());

        // What can't wait appears behind the question, and comes to the front afterwards.
        covers[1](true);
        game.In(() => game.Bean<IAnnouncementsManager>().ShowAnnouncement("full"));
        Assert.Same(canvas.Children[0], Assert.Single(Shown<TextAnnouncement>()).SceneObject);
        covers[1](false);
        game.Step();
        Assert.Same(canvas.Children[^1], Assert.Single(Shown<TextAnnouncement>()).SceneObject);
    }

    [Fact]
    public void What_a_player_has_eaten_before_he_died_is_not_told_to_his_spirit()
    {
        game.In(() => game.Bean<IAnnouncementsManager>().ShowAnnouncement("+25 Health"));
        game.Bean<IBlackoutPanelView>().IsActive().Returns(true);
        game.Step(100);
        Assert.Empty(Shown<TextAnnouncement>());
    }

    [Theory]
    [InlineData("The server is full. Friends may not see all of your world, but nothing in it is lost.")]
    [InlineData("服务器已满。朋友可能看不到你世界的全部，但什么都不会丢失。")]
    public void A_long_message_stays_long_enough_to_be_read_in_any_script(string text)
    {
        game.In(() => game.Bean<IAnnouncementsManager>().ShowAnnouncement(text));
        game.Step(230);
        Assert.InRange(Assert.Single(Shown<TextAnnouncement>()).Label.Color.A, 0.4f, 1);
    }

    [Fact]
    public void A_refusal_takes_the_place_of_a_long_message_that_fades()
    {
        var announcements = game.Bean<IAnnouncementsManager>();
        game.In(() => announcements.ShowAnnouncement(new string('a', 50)));
        var told = new List<string>();
        for (var frame = 0; frame < 150; frame++)
        {
            game.Step();
            game.In(() => announcements.ShowAnnouncement("full"));
            told.Add(Assert.Single(Shown<TextAnnouncement>()).Label.Text);
        }
        Assert.InRange(told.IndexOf("full"), 110, 115);
    }

    [Theory]
    [InlineData(3)]
    [InlineData(1900)]
    public void A_message_near_the_edge_of_the_screen_stays_fully_visible(float x)
    {
        game.In(() =>
        {
            Drelan.Kesh.Common.Kit.Fonts.Install(game.Engine);
            game.Bean<IAnnouncementsManager>().ShowAnnouncement("Somebody is faster.", new(x, 300, 0), isCurved: false);
        });
        var shown = Assert.Single(Shown<TextAnnouncement>());
        var half = shown.Label.WantedWidth / 2;
        Assert.InRange(shown.Transform.Position.X, half, 1920 - half);
        Assert.InRange(half, 20, 400);
    }

    private List<T> Shown<T>() where T : Component => [.. canvas.AllBelow<T>().Where(shown => shown.SceneObject.Active)];

    private void SetUp(AnnouncementsManager manager)
    {
        T Model<T>(string name) where T : Component, new() => manager.Engine.Templates.Add(name, t =>
        {
            var part = new ObjectBuilder(InterfaceBuilding.Element(name)).With<Label>(out var label).With<Image>(out var image)
                .With<T>(out var made);
            if (made is TextAnnouncement text)
                text.Label = label;
            if (made is ImageAnnouncement picture)
                picture.Icon = image;
            return part;
        }).Model.Get<T>()!;

        (manager.TextAnnouncementTemplate, manager.DamageAnnouncementTemplate) =
            (Model<TextAnnouncement>("Text"), Model<TextAnnouncement>("Damage"));
        (manager.CritDamageAnnouncementTemplate, manager.InventoryAnnouncementTemplate) =
            (Model<TextAnnouncement>("Critical"), Model<ImageAnnouncement>("Icon"));
    }
}
