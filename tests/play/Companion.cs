using Drelan.Kesh.Content;
using Drelan.Kesh.Global.Loading;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Global.Tutorial;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Tests.Rooms;

namespace Drelan.Kesh.Tests.Play;

/// <summary>One of several players of the real game. While he acts, the games of the others go on.</summary>
internal sealed class Companion : ScreenPlayer
{
    private readonly TestRoom room;

    /// <summary>Comes to the menu as a player who has played before.</summary>
    /// <param name="id">Id of the player in earlier games, or null for a new one.</param>
    /// <param name="saves">Folder of the player's saves. Null keeps them for this game only.</param>
    public Companion(TestRoom room, Guid? id = null, string? saves = null) : base(room.Add(saves: saves))
    {
        this.room = room;
        Game.In(() => Game.Engine.Scenes.Load("GlobalContext"));
        room.Step();
        Game.In(KnownPlayer.SkipFirstRun);
        Game.Global<IPreferenceManager>().SaveValue(TutorialManager.PassedKey, true);
        if (id is { } returning)
            Game.Global<IPreferenceManager>().SaveValue(PlayersIdManager.LocalConstIDKey, returning);
        Until(() => IsIn("MenuScene"), "The menu opens");
    }

    public static TestRoom NewRoom() => TestRoom.Apart(0, GameContent.AddTo);

    /// <summary>Opens the player's own world to others, and returns its code.</summary>
    public string Host()
    {
        Click("PLAY TOGETHER", "HOST GAME");
        Arrive();
        return Code();
    }

    /// <summary>Returns the code of the host's world, which the game's menu shows.</summary>
    public string Code()
    {
        Tap(Key.Escape);
        Click("Field", "BACK TO GAME");
        return Game.Engine.Module<InputDevices>().Clipboard;
    }

    public void Visit(string code)
    {
        Click("PLAY TOGETHER", "JOIN GAME");
        Paste(code);
        Click("JOIN");
        Arrive();
    }

    public void Paste(string code)
    {
        Game.Engine.Module<InputDevices>().Clipboard = code;
        Click("Paste");
    }

    public void Arrive() => Until(
        () => StandsInWorld && !Game.Global<ILoadingUIController>().IsOpen(), "The player stands on the ground", 90);

    /// <summary>Returns everything that can be read on the screen, with each text on a line of its own.</summary>
    public string Read() => Game.In(() => string.Join('\n', Words()));

    public override void Step(int frames) => room.Step(frames);

    public override void Until(Func<bool> condition, string what, double seconds = 30) =>
        room.Until(() => Game.In(condition), seconds, what);
}
