using System.Numerics;
using Drelan.Kesh.Common.Input;
using Drelan.Kesh.Global.Tutorial;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.Effects;
using Drelan.Kesh.Tests.Screens;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Player;

/// <summary>Hosts leave their games open for weeks, so that friends can visit them.</summary>
public sealed class LongGameTests
{
    private const double Month = 30 * 86400;

    [Fact]
    public void A_player_fights_and_dashes_after_a_month_as_at_the_start()
    {
        Assert.Equal(Play(0), Play(Month));

        static List<(Vector3 Place, int Hits, int Dashes, bool IsCold)> Play(double runsFor)
        {
            using var game = new PlayerGame(scene => scene.Object("Targets", o => o.With<CombatTests.StrawMen>()), runsFor: runsFor).Land();
            game.Hold(WeaponType.StoneAxe);
            var (man, effects) = (game.Game.In(() => StrawMan.PutBefore(game.Player, 4.5f)), game.Game.Bean<IEffectsManager>());
            game.Game.In(() => effects.ApplyEffect(EffectType.VizuvFreeze));
            var (steps, dashes) = (new List<(Vector3, int, int, bool)>(), 0);
            for (var step = 0; step < 400; step++)
            {
                game.Press(InputType.Attack, step is 0 or 40 ? 1 : 0);
                game.Press(InputType.HorizontalMove, step > 100 ? 1 : 0);
                game.Press(InputType.Sprint, step > 100 && step % 20 < 2 ? 1 : 0);
                var dashed = IsDashing();
                game.Game.Step();
                dashes += !dashed && IsDashing() ? 1 : 0;
                steps.Add((game.Position, man.Hits.Count, dashes, effects.IsEffectActive(EffectType.VizuvFreeze)));
            }
            Assert.True(man.Hits.Count == 2 && dashes > 2 && !effects.IsEffectActive(EffectType.VizuvFreeze));
            return steps;

            bool IsDashing() => game.Player.Animator.CurrentState().Tag == "IsDash";
        }
    }

    [Fact]
    public void A_lesson_darkens_the_screen_after_a_month_as_slowly_as_at_the_start()
    {
        Assert.Equal(Darken(0), Darken(Month));

        static List<(float Darkness, Vector2 Frame)> Darken(double runsFor)
        {
            using var game = ScreensGame.Mission(() => GameEngine.Current.Clock.StartAt(runsFor));
            game.Step(3);
            var lesson = (TutorialView)game.Bean<ITutorialView>();
            game.In(lesson.Open);
            game.In(() => lesson.SetPointerArea(TutorialPointerType.Empty));
            var target = ((CommonGameView)game.Bean<ICommonGameView>()).SceneObject.Rect();
            game.In(() => lesson.SetPointerArea(target, TutorialPointerType.OpenCraftPanel));
            var steps = new List<(float Darkness, Vector2 Frame)>();
            for (var step = 0; step < 50; step++)
            {
                game.Step();
                steps.Add((lesson.Parts.Spotlight.Color.A, lesson.Parts.Pulse.SizeDelta));
            }
            Assert.True(steps[0].Darkness < 0.1f && steps[^1].Darkness > 0.5f);
            return steps;
        }
    }
}
