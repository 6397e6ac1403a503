using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Pool;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.Dialogs;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.MainQuest;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.TargetMark;
using NSubstitute;

namespace Drelan.Kesh.Tests.Core.Interaction;

/// <summary>The screen has 1000 by 1000 pixels. The player stands at the origin and looks north.</summary>
public sealed class MarkTests
{
    [Theory]
    [InlineData(0, 0, 10, 500, 500, 10)]
    [InlineData(0, 9.8f, 10, 500, 955, 0)]
    [InlineData(30, 0, 10, 955, 500, 0)]
    [InlineData(-30, 0, 10, 45, 500, 0)]
    [InlineData(0.01f, 0, -10, 500, 45, 0)]
    [InlineData(-30, 0, -10, 45, 348, 0)]
    [InlineData(-10.5f, 0, -10, 45, 67, 0)]
    public void A_mark_lies_on_its_target_or_at_the_edge_of_the_screen(float x, float y, float z, float screenX, float screenY, float depth)
    {
        using var game = Start(out var screen, out _);
        var placed = Vector3.Zero;
        screen.SetMarkPosition(Arg.Do<Vector3>(at => placed = at), Arg.Any<int>());
        game.In(() => game.Bean<ITargetMarkManager>().UpdateSetDefaultTargetPoint(new(x, y, z)));
        Assert.Equal(new(screenX, screenY, depth), new Vector3(MathF.Round(placed.X), MathF.Round(placed.Y), MathF.Round(placed.Z)));
    }

    [Fact]
    public void A_mark_appears_at_its_target_glides_after_it_and_disappears_without_new_reports()
    {
        using var game = Start(out var screen, out _);
        var marks = game.Bean<ITargetMarkManager>();
        var (mark, appeared) = ((TargetMarkContainer?)null, Vector3.Zero);
        screen.AddTargetMark(Arg.Do<TargetMarkContainer>(added => (mark, appeared) = (added, added.ScreenPosition)));
        game.In(() => marks.SetTarget("Quest", 7, new(-80, -1, 0), Vector3.UnitY));
        Assert.Equal(45, appeared.X, 0.01f);
        for (var i = 0; i < 3; i++)
        {
            game.In(() => marks.SetTarget("Quest", 7, new(0, -1, 0)));
            game.Step();
        }
        Assert.Equal(new(-10, -1, 0), mark!.WorldPosition);
        Assert.Equal(10, mark.DistanceToPlayer);

        var first = mark;
        game.In(() => marks.SetTarget("EnemyTarget", 7, default));
        screen.Received(1).RemoveTargetMark(first);
        game.Step(30);
        screen.Received(1).RemoveTargetMark(mark);
    }

    [Fact]
    public void Reaching_one_arrow_removes_its_whole_group_for_good()
    {
        using var game = Start(out _, out var player);
        var arrows = game.Bean<IWorldTargetMarkManager>();
        Assert.Equal(-1, game.In(() => arrows.AddTarget(new Vector3(1.5f, 0, 0), WorldTargetMarkGroup.Loot, 1)));
        var near = game.In(() => arrows.AddTarget(new Vector3(5, 0, 0), WorldTargetMarkGroup.Loot, 1));
        game.In(() => arrows.AddTarget(new Vector3(0, 0, 40), WorldTargetMarkGroup.Loot, 1));
        var bed = game.In(() => arrows.AddTarget(new Vector3(0, 0, 40), WorldTargetMarkGroup.Bed, 1));
        Assert.Equal(-1, game.In(() => arrows.AddTarget(new Vector3(5, 0, 0), WorldTargetMarkGroup.Loot, 1)));
        game.Step(2);
        Assert.Equal(3, Arrows(game).Count);
        Assert.Equal(0.6f, Arrows(game).Find(arrow => arrow.Hash == near)!.Transform.LocalScale.X, 0.02f);

        game.In(() => player.Transform.Position = new(4, 0, 0));
        game.Step(2);
        Assert.Equal(bed, Assert.Single(Arrows(game)).Hash);
        game.In(() => player.Transform.Position = default);
        Assert.Equal(-1, game.In(() => arrows.AddTarget(new Vector3(5, 0, 0), WorldTargetMarkGroup.Loot, 1)));

        game.In(() => arrows.RemoveMarkByHash(bed));
        Assert.Equal(bed, game.In(() => arrows.AddTarget(new Vector3(0, 0, 40), WorldTargetMarkGroup.Bed, 1)));
    }

    [Fact]
    public void Arrows_are_hidden_during_conversations()
    {
        using var game = Start(out _, out _);
        game.In(() => game.Bean<IWorldTargetMarkManager>().AddTarget(new Vector3(0, 0, 40), WorldTargetMarkGroup.Target, 1));
        foreach (var talks in (bool[])[false, true, false])
        {
            game.Bean<IDialogsView>().IsActive().Returns(talks);
            game.Step(2);
            Assert.Equal(talks, Assert.Single(Arrows(game)).Transform.LocalScale.X == 0);
        }
    }

    [Fact]
    public void The_way_arrow_appears_even_for_a_place_that_was_reached_before()
    {
        using var game = Start(out _, out var player);
        var way = Ask();
        Reach();
        game.In(way.Show);
        Reach();
        game.In(way.Hide);
        Ask();
        Assert.Single(Arrows(game));

        WayArrow Ask() => game.In(() =>
        {
            var arrow = SceneContext.Instance.InjectDependenciesTo(new WayArrow(
                () => new(0, 0, 40), seconds: 20, "Asked", default, default));
            arrow.Show();
            return arrow;
        });

        void Reach()
        {
            Assert.Single(Arrows(game));
            game.In(() => player.Transform.Position = new(0, 0, 40));
            game.Step(2);
            Assert.Empty(Arrows(game));
            game.In(() => player.Transform.Position = default);
        }
    }

    private static List<WorldTargetMark> Arrows(TestGame game) =>
        [.. game.Engine.Scenes.Active.Roots.SelectMany(root => root.AllBelow<WorldTargetMark>()).Where(arrow => arrow.SceneObject.Active)];

    private static TestGame Start(out ICommonGameUIController screen, out SceneObject player)
    {
        SceneObject standing = null!;
        var shown = Substitute.For<ICommonGameUIController>();
        var game = TestGame.WithBeans(o =>
        {
            standing = new SceneObject("Player");
            var eye = new SceneObject("Camera").Add<Camera>(camera => camera.FieldOfView = 90);
            var templates = eye.Engine.Templates;
            var arrow = templates.Add("Arrow", t => t.With<WorldTargetMark>());
            Mocks.Add<ICommonGameUIController>(shown);
            Mocks.Add<ICameraManager>(LookingThrough(eye));
            Mocks.Add<IDialogsView>(Substitute.For<IDialogsView>());
            var players = Substitute.For<IPlayerManager>();
            players.GetLocalPlayerPosition().Returns(_ => standing.Transform.Position);
            players.GetLocalPlayerTransform().Returns(standing.Transform);
            Mocks.Add<IPlayerManager>(players);
            o.With<PoolManager>().With<TargetMarkManager>().With<WorldTargetMarkManager>(marks =>
                (marks.VerticalArrowTemplate, marks.HorizontalArrowTemplate) =
                    (arrow.Model.Get<WorldTargetMark>()!, templates.Add("Pointer", t => t)));
        }, options: new() { Width = 1000, Height = 1000 });
        (screen, player) = (shown, standing);
        return game;
    }

    private static ICameraManager LookingThrough(Camera eye)
    {
        var camera = Substitute.For<ICameraManager>();
        camera.WorldToScreenPoint(default).ReturnsForAnyArgs(call => eye.WorldToScreen(call.Arg<Vector3>()));
        camera.ViewportToScreenPoint(default).ReturnsForAnyArgs(call => eye.ViewportToScreen(call.Arg<Vector3>()));
        camera.GetGameCameraForward().Returns(Vector3.UnitZ);
        camera.GetGameCameraTransform().Returns(eye.Transform);
        return camera;
    }
}
