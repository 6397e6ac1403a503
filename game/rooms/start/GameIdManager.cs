using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.Preferences;

namespace Drelan.Kesh.Global.GameStart;

[Singleton]
[PostResolveDependency(typeof(IPreferenceManager), typeof(IGameStartManager))]
public sealed class GameIdManager : Component, IGameIdManager, IPostResolved
{
    private const string LastGameslist = "LastGamesList";
    private const string LastMasterGameId = "LastMasterGameId";
    private const string LastClientGameId = "LastClientGameId";

    [Inject] private readonly IPreferenceManager preferenceManager = null!;
    [Inject] private readonly IGameStartManager gameStartManager = null!;

    private string lastMasterGameId = "";
    private string lastClientGameId = "";
    private List<string> lastGamesList = [];

    public void PostResolved()
    {
        lastGamesList = preferenceManager.LoadValue(LastGameslist, new List<string>());
        lastMasterGameId = preferenceManager.LoadValue(LastMasterGameId, "");
        lastClientGameId = preferenceManager.LoadValue(LastClientGameId, "");
        gameStartManager.AddListener<GameStateChangedEvent>(OnGameStateChanged, EventContextType.Global);
    }

    public string GetLastMasterGameId() => lastMasterGameId.Length > 0 ? lastMasterGameId : ChangeCurrentGameId();

    public string GetLastClientGameId() => lastClientGameId;

    public string GetCurrentGameId() => Engine.Rooms.CurrentRoom?.Name ?? "";

    public string ChangeCurrentGameId()
    {
        lastMasterGameId = Guid.NewGuid().ToString();
        preferenceManager.SaveValue(LastMasterGameId, lastMasterGameId);
        // Save at once: if this game is killed, friends look for its host under this code.
        preferenceManager.EmergencySave();
        return lastMasterGameId;
    }

    public IList<string> GetLastGameIdList() => lastGamesList;

    public void AddLastGameId(string id)
    {
        if (!lastGamesList.Contains(id))
            lastGamesList.Add(id);
        preferenceManager.SaveValue(LastGameslist, lastGamesList);
    }

    public void RemoveLastGameId(string id)
    {
        if (lastGamesList.Remove(id))
            preferenceManager.SaveValue(LastGameslist, lastGamesList);
    }

    private void OnGameStateChanged(GameStartEventParameters parameters)
    {
        if (!parameters.GameStarted || gameStartManager.GetCurrentGameType() != GameStartType.Client)
            return;
        lastClientGameId = GetCurrentGameId();
        preferenceManager.SaveValue(LastClientGameId, lastClientGameId);
        AddLastGameId(lastClientGameId);
    }
}
