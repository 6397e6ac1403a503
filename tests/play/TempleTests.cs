using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Content.Story;
using Drelan.Kesh.Mission.MainQuest;
using Drelan.Kesh.Mission.TargetMark;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Play;

public sealed class TempleTests
{
    [Fact]
    public void One_key_shows_the_way_to_the_imps()
    {
        using var player = Seeker();
        player.Tap(Key.T);
        Assert.Contains(player.Game.Engine.Scenes.Active.Roots.SelectMany(root => root.AllBelow<WorldTargetMark>()),
            arrow => Vector3.Distance(Maths.Flat(arrow.Transform.Position), StoryStates.Temple) < 1);
    }

    /// <summary>Somebody who has heard Veles, and looks for the temple.</summary>
    private static Settler Seeker()
    {
        var player = new Settler();
        player.PlayAlone();
        player.Game.In(() => player.Game.Bean<IMainQuestManager>().SetState(MainQuestStateName.FindTemple));
        player.Step(10);
        return player;
    }
}
