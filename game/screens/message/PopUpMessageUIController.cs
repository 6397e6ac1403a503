using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.GameStart;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Menu.PopUpMessage;

[Singleton]
[PostResolveDependency(typeof(IGameStartManager), typeof(ILoadSceneManager))]
public sealed class PopUpMessageUIController : BaseUIController, IPopUpMessageUIController, IPostResolved
{
    [Inject] private readonly IPopUpMessageView view = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;
    [Inject] private readonly IGameStartManager gameStartManager = null!;
    [Inject] private readonly ILoadSceneManager loadSceneManager = null!;

    private bool needCancelReconnectOnClose;

    public IReadOnlyList<PopUpContainer> PopUpIconContainers { get; set; } = [];

    public void PostResolved()
    {
        gameStartManager.AddListener<GameStartErrorEvent>(OnStartError, EventContextType.Scene);
        loadSceneManager.AddListener<LoadSceneEvent>(OnSceneLoaded, EventContextType.Scene);
    }

    public void Open(string message, PopUpType popUpType)
    {
        var style = PopUpIconContainers.FirstOrDefault(container => container.PopUpType == popUpType);
        if (view.IsAlive())
            view.Open(message, Translate(style.MessageTitleName), Translate(style.ButtonTextName), style.Icon, style.Turns);
    }

    public override void OnClose()
    {
        base.OnClose();
        if (needCancelReconnectOnClose)
            gameStartManager.CancelWaitingForMaster();
    }

    private string Translate(string? key) => string.IsNullOrEmpty(key) ? "" : localizationManager.Translate(key);

    private void OnStartError(GameStartEventParameters error)
    {
        needCancelReconnectOnClose = error.MasterLost;
        var type = error.MasterLost ? PopUpType.Spinner
            : error.ErrorMessage == GameStartManager.WorldClosedMessageKey ? PopUpType.Lock
            : PopUpType.Error;
        Open(localizationManager.Translate(error.ErrorMessage), type);
    }

    private void OnSceneLoaded(SceneEventParametrs loaded)
    {
        if (!loaded.Info.IsGameScene && view.IsAlive())
            view.Init();
    }
}
