using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Content.Story;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.MainQuest;
using Drelan.Kesh.Mission.MobManager;
using Drelan.Kesh.Mission.NPC;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Terrain;
using Drelan.SelectiveStrings;
using NSubstitute;

namespace Drelan.Kesh.Tests.Quests;

/// <summary>A player with the real story service. The characters that he meets are substitutes.</summary>
internal sealed class StoryPlayer
{
    private const int Fight = 77;

    private readonly List<Action<EventMobEventParameters>> fightListeners = [];
    private readonly List<NetworkPlayer> players = [];

    /// <param name="game">A game that is alone or in a room.</param>
    public StoryPlayer(TestGame game)
    {
        Game = game;
        SavedScene.Open(game, AddServices, [new MainQuestStatesDatabase(StoryStates.All)], services => services.With<MainQuestManager>(
            story => (story.StartState, story.ImpTemplePosition) = (MainQuestStateName.SpeakToVelesTable, StoryStates.Temple)));
    }

    public TestGame Game { get; }

    public IEventMobManager Fights { get; } = Substitute.For<IEventMobManager>();

    public INPCManager Characters { get; } = Substitute.For<INPCManager>();

    public ICommonGameUIController Hud { get; } = Substitute.For<ICommonGameUIController>();

    public IMainQuestManager Story => Game.Bean<IMainQuestManager>();

    /// <summary>The line on the screen that tells the player's step of the story.</summary>
    public string Line => Game.In(() => Story.GetCurrentPanelData().ShortDescription);

    public void Complete(string state) => Game.In(() => Story.MarkQuestStateCompleted(state));

    public void Go(string state) => Game.In(() => Story.SetState(state));

    /// <summary>Tells the host how the fight ended.</summary>
    public void EndFight(EventResult result) => Game.In(() =>
    {
        foreach (var listener in fightListeners.ToArray())
            listener(new(Fight, result));
    });

    /// <summary>Places a player of the room at the temple, or moves all of them away.</summary>
    public void StandAtTemple(bool isThere) => StandAway(isThere ? 5 : 50);

    /// <param name="metres">Distance from the temple.</param>
    public void StandAway(float metres) => Game.In(() =>
    {
        players.Clear();
        var avatar = new SceneObject("Player").Add<NetworkPlayer>();
        avatar.Transform.Position = StoryStates.Temple + new Vector3(metres, 0, 0);
        players.Add(avatar);
    });

    private void AddServices()
    {
        var ids = Substitute.For<IPlayersIdManager>();
        ids.GetAllPlayerInstances().Returns(players);
        StandAtTemple(true);
        var isHost = Game.Engine.Rooms.IsMaster;
        Fights.StartEventMasterOnly(MobEventName.MainQuestImp, Arg.Any<Vector3>(), Arg.Any<Quaternion>()).Returns(isHost ? Fight : -1);
        Fights.When(fights => fights.AddListener<EventMobEvent>(Arg.Any<Action<EventMobEventParameters>>(), EventContextType.Scene))
            .Do(call => fightListeners.Add(call.Arg<Action<EventMobEventParameters>>()));
        Fights.When(fights => fights.RemoveListener<EventMobEvent>(Arg.Any<Action<EventMobEventParameters>>(), EventContextType.Scene))
            .Do(call => fightListeners.Remove(call.Arg<Action<EventMobEventParameters>>()));
        Mocks.Add<IPlayersIdManager>(ids);
        Mocks.Add<IEventMobManager>(Fights);
        Mocks.Add<INPCManager>(Characters);
        Mocks.Add<ICommonGameUIController>(Hud);
        Mocks.Add<ITerrainManager>(Substitute.For<ITerrainManager>());
        Mocks.Add<ILocalizationManager>(Echo());
    }

    private static ILocalizationManager Echo()
    {
        var texts = Substitute.For<ILocalizationManager>();
        texts.Translate(Arg.Any<string>()).Returns(call => call.Arg<string>()["Story/".Length..]);
        return texts;
    }
}
