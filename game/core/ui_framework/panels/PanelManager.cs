/*
 * Records which content view, toolbar, banner and pop-ups are open, and passes the focus between
 * them. BaseView.Open and Close lead to OpenPanel and ClosePanel, which pick a place by view type.
 * Opening into an occupied single place calls Close on the old view, which comes back here through
 * ClosePanel before the new view is stored. Hiding the interface only switches scene objects off,
 * while the places and the pop-up list stay as they are. PostResolved has to run before listeners
 * are added or the interface is hidden, because it creates the event controller.
 */
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.BackButton;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.CanvasManager;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Global.PanelManager;

[Singleton]
[PostResolveDependency(typeof(ILoadSceneManager), typeof(ICanvasManager), typeof(IBackButtonManager))]
public sealed class PanelManager : Component, IPanelManager, IOpenPanels, IPostResolved
{
    [Inject] private readonly ICanvasManager canvasManager = null!;
    [Inject] private readonly IBackButtonManager backButtonManager = null!;
    [Inject] private readonly ILoadSceneManager loadSceneManager = null!;

    /// <summary>The open pop-ups. The last one is the newest and lies above the others.</summary>
    private readonly List<IView> openedPopUps = [];
    private readonly List<IUIHider> hiders = [];
    private IView? currentContent;
    private IView? currentToolbar;
    private IView? currentBanner;
    private bool isUIHided;
    private EventController<UIHideEvent, UIHideEventParameters> eventController = null!;

    /// <summary>The newest pop-up that takes the focus. Others, such as the list of loot nearby, don't cover the views below.</summary>
    private IView? NewestPopUp => openedPopUps.FindLast(static popUp => popUp.IsOverlapFocus());

    public void PostResolved()
    {
        canvasManager.PanelManagerResolved(this);
        backButtonManager.PanelManagerResolved(this);
        eventController = new(loadSceneManager, autoUnloadSceneEvents: true);
    }

    public void AddListener<TA>(Action<UIHideEventParameters> action, EventContextType eventContextType) where TA : UIHideEvent =>
        eventController.AddListener<TA>(action, eventContextType);

    public void RemoveListener<TR>(Action<UIHideEventParameters> action, EventContextType eventContextType) where TR : UIHideEvent =>
        eventController.RemoveListener<TR>(action, eventContextType);

    public void OpenPanel(IView view)
    {
        switch (view.GetViewType())
        {
            case ViewType.Content: OpenContent(view); break;
            case ViewType.Toolbar: OpenToolbar(view); break;
            case ViewType.PopUp: OpenPopUp(view); break;
            case ViewType.Banner: OpenBanner(view); break;
            default: throw NoPlaceFor(view);
        }
        // While the interface is hidden, a new content view, toolbar or pop-up only gets its
        // place. ShowViews activates its object when the last hider is gone.
        if (!isUIHided)
            view.GetSceneObject()?.SetActive(true);
    }

    public void ClosePanel(IView view)
    {
        switch (view.GetViewType())
        {
            case ViewType.Content: Leave(ref currentContent, view); break;
            case ViewType.Toolbar: Leave(ref currentToolbar, view); break;
            case ViewType.PopUp: ClosePopUp(view); break;
            case ViewType.Banner: Leave(ref currentBanner, view); break;
            default: throw NoPlaceFor(view);
        }
        view.GetSceneObject()?.SetActive(false);
    }

    public IView? GetCurrentOpenedContentView() => currentContent;

    public IView? GetOpenedViewByImportance()
    {
        // BaseView answers IsActive from its open flag, so a hidden interface still yields its
        // open view. Close clears that flag before it calls ClosePanel, so a view that is just
        // closing is passed over.
        foreach (var view in (ReadOnlySpan<IView?>)[currentBanner, NewestPopUp, currentContent, currentToolbar])
            if (view.IsAlive() && view.IsActive())
                return view;
        return null;
    }

    public bool IsUIHidden() => isUIHided;

    /// <summary>
    /// With content and toolbar both open and no pop-up that takes the focus, the result is false
    /// for either of them.
    /// </summary>
    public bool IsAlone(IView view) =>
        !isUIHided && (NewestPopUp is { } popUp ? popUp == view : currentContent == view && currentToolbar is null);

    public void HideUI(IUIHider hider)
    {
        // Raised for the first hider only, and before the flag and the views change. UnhideUI
        // raises its event after both have changed.
        if (!isUIHided)
            eventController.RaiseEvent<UIHideEvent>(new(IsUIHidden: true));
        isUIHided = true;
        hiders.Add(hider);
        ShowViews(false);
    }

    public void UnhideUI(IUIHider hider)
    {
        hiders.Remove(hider);
        // A hider is listed once per call. After two calls by A and one by B, one UnhideUI from
        // each still leaves an A, and the views stay hidden.
        if (hiders.Count > 0)
            return;
        isUIHided = false;
        ShowViews(true);
        eventController.RaiseEvent<UIHideEvent>(new(IsUIHidden: false));
    }

    /// <summary>
    /// Runs from the newest pop-up down. If closing the one at index 4 leaves only two open, the
    /// next index is Min(3, 1) = 1.
    /// </summary>
    public void CloseAllPanels()
    {
        // Closing a pop-up may close others with it: keep the index within the list.
        for (var i = openedPopUps.Count - 1; i >= 0; i = Math.Min(i - 1, openedPopUps.Count - 1))
            openedPopUps[i].Close();
        currentContent?.Close();
        currentToolbar?.Close();
    }

    public void ResetActiveInputCallers()
    {
        for (var i = openedPopUps.Count - 1; i >= 0; i--)
            openedPopUps[i].ResetInputCallers();
        currentContent?.ResetInputCallers();
        currentToolbar?.ResetInputCallers();
    }

    private static ArgumentOutOfRangeException NoPlaceFor(IView view) =>
        new(nameof(view), view.GetViewType(), $"{view} has a view type without a place.");

    private void OpenContent(IView view)
    {
        if (currentContent is { } before)
        {
            // For a BaseView, Close leads to Leave, which calls OnFocusLost again and clears
            // currentContent. Focus handlers therefore have to bear two calls in a row.
            before.OnFocusLost();
            before.Close();
        }
        // When closed, some views open the one that was there before: close that one, too.
        if (currentContent is { } returned && returned != view)
        {
            returned.OnFocusLost();
            returned.Close();
        }
        // Set before the canvas manager is told, because SceneCanvas.OnOpenContentPanel reads the
        // current content back from this class.
        currentContent = view;
        canvasManager.OnOpenContentPanel();
        // Under a pop-up that takes the focus, the content opens without it and is told by
        // TellBelow once the last such pop-up has closed.
        if (NewestPopUp is null)
            view.OnFocus();
    }

    private void OpenToolbar(IView view)
    {
        if (currentToolbar is { } before)
        {
            currentContent?.OnFocusLost();
            before.Close();
        }
        currentToolbar = view;
        if (NewestPopUp is null)
            view.OnFocus();
    }

    private void OpenPopUp(IView view)
    {
        // Runs before the view joins the list, so that the former newest pop-up is told and not
        // the new one.
        if (view.IsOverlapFocus())
            TellBelow(static below => below.OnFocusLost());
        // Reopening a listed pop-up moves it to the end without a duplicate: [A, B] becomes [B, A]
        // when A is opened.
        openedPopUps.Remove(view);
        openedPopUps.Add(view);
        view.OnFocus();
        if (view.GetSceneObject() is { Transform: RectTransform } shown)
            shown.SetLast();
    }

    /// <summary>
    /// A banner neither receives OnFocus here nor takes the focus from the views below.
    /// </summary>
    private void OpenBanner(IView view)
    {
        if (currentBanner is { } before)
        {
            before.OnFocusLost();
            before.Close();
        }
        currentBanner = view;
    }

    private void ClosePopUp(IView view)
    {
        view.OnFocusLost();
        // The view must leave the list before TellBelow runs, or NewestPopUp could return the
        // closing view itself.
        openedPopUps.Remove(view);
        if (view.IsOverlapFocus())
            TellBelow(static below => below.OnFocus());
    }

    private static void Leave(ref IView? place, IView view)
    {
        // A view that was already replaced may be closed late. It must not clear the place of its
        // successor.
        if (place != view)
            return;
        view.OnFocusLost();
        place = null;
    }

    /// <summary>Notifies the newest pop-up that takes the focus or, if there is none, content and toolbar.</summary>
    private void TellBelow(Action<IView> tell)
    {
        if (NewestPopUp is { } popUp)
        {
            tell(popUp);
            return;
        }
        if (currentContent is not null)
            tell(currentContent);
        if (currentToolbar is not null)
            tell(currentToolbar);
    }

    private void ShowViews(bool shown)
    {
        currentContent?.GetSceneObject()?.SetActive(shown);
        currentToolbar?.GetSceneObject()?.SetActive(shown);
        // Iterates over a copy, because a hook that runs during SetActive may open or close a
        // pop-up, and changing the list during the loop would throw.
        foreach (var popUp in openedPopUps.ToArray())
            popUp.GetSceneObject()?.SetActive(shown);
    }
}
