using System.Collections;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Global.Loading;

/// <summary>
/// Controls the loading screen. As nobody knows how long a load takes, the bar moves by itself, ever faster, and waits just before its end.
/// </summary>
[Singleton]
[PostResolveDependency(typeof(ILoadingView))]
public sealed class LoadingUIController : BaseUIController, ILoadingUIController, IPostResolved
{
    /// <summary>Seconds until the bar is nearly full.</summary>
    private const float ProgressTime = 30;

    private const int SliderMaxValue = 100;
    private const int StopUpdateProgressValue = 99;

    [Inject] private readonly ILoadingView loadingView = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;

    private readonly List<Action<LoadingEventParameters>> listeners = [];
    private EventController<LoadingEvent, LoadingEventParameters> eventController = null!;
    private int displayedValue;
    private float progressTimer;
    private Routine? closing;
    private Routine? hints;

    /// <summary>The pictures from which one is chosen at random. If empty, <see cref="Preview"/> shows a model instead.</summary>
    public IReadOnlyList<Sprite> BackgroundPictures { get; set; } = [];

    public LoadingPreview? Preview { get; set; }

    public IReadOnlyList<string> HintKeys { get; set; } = [];

    /// <summary>Seconds for which each hint is shown.</summary>
    public float HintsDelay { get; set; } = 8;

    private bool IsClosing => closing is { IsRunning: true };

    public void PostResolved()
    {
        eventController = new(null, autoUnloadSceneEvents: false);
        loadingView.SetupSlider(0, SliderMaxValue);
        loadingView.Close();
    }

    public bool IsOpen() => IsOpened;

    public void OpenLoading()
    {
        // Stop closing: the new caller needs the screen for longer than the one who has just closed it.
        if (IsClosing)
        {
            closing!.Stop();
            ShowBeginning();
        }
        if (IsOpened)
            return;
        loadingView.Open();
        Raise(new(HasLoading: true));
    }

    public void CloseLoading()
    {
        if (!IsOpened || IsClosing)
            return;
        Show(SliderMaxValue);
        closing = StartRoutine(Close());
    }

    /// <summary>Shows one of the hints, chosen at random, until the next one is due.</summary>
    public void ShowRandomHint()
    {
        if (HintKeys.Random() is { } hint)
            loadingView.SetHint(localizationManager.Translate(hint));
    }

    public override void OnOpen()
    {
        base.OnOpen();
        ShowBeginning();
        if (BackgroundPictures.Count > 0)
            loadingView.SetContent(BackgroundPictures.Random(), null, "", "");
        else if (Preview?.Show() is { } info)
            loadingView.SetContent(
                null, Preview.Picture, localizationManager.Translate(info.TitleKey), localizationManager.Translate(info.DescriptionKey));
    }

    public override void OnClose()
    {
        base.OnClose();
        loadingView.SetContent(null, null, "", "");
        Preview?.Hide();
    }

    // Listeners outlive scenes here, whatever context they ask for. Those whose owner was destroyed are dropped before the next event.
    public void AddListener<TA>(Action<LoadingEventParameters> action, EventContextType eventContextType) where TA : LoadingEvent
    {
        eventController.AddListener<LoadingEvent>(action, EventContextType.Scene);
        listeners.Add(action);
    }

    public void RemoveListener<TR>(Action<LoadingEventParameters> action, EventContextType eventContextType) where TR : LoadingEvent
    {
        eventController.RemoveListener<LoadingEvent>(action, EventContextType.Scene);
        listeners.Remove(action);
    }

    protected override void OnUpdate()
    {
        if (!IsOpened || displayedValue >= StopUpdateProgressValue)
            return;
        Show((int)Maths.Lerp(displayedValue, StopUpdateProgressValue, progressTimer / ProgressTime));
        progressTimer += Engine.Clock.Delta;
    }

    private void ShowBeginning()
    {
        progressTimer = 0;
        Show(2);
        // The hints of the previous load may still be running.
        hints?.Stop();
        hints = StartRoutine(ShowHints());
    }

    private void Show(int percent)
    {
        displayedValue = percent;
        loadingView.SetLoadingPercent(percent);
    }

    private IEnumerator ShowHints()
    {
        var keys = HintKeys.ToList();
        while (keys.Count > 0 && IsOpened)
        {
            keys.Shuffle();
            foreach (var hint in keys)
            {
                if (!IsOpened || IsClosing)
                    yield break;
                loadingView.SetHint(localizationManager.Translate(hint));
                yield return Wait.Seconds(HintsDelay);
            }
        }
    }

    private IEnumerator Close()
    {
        yield return null;
        closing = null;
        loadingView.Close();
        Raise(new(HasLoading: false));
    }

    private void Raise(LoadingEventParameters parameters)
    {
        foreach (var listener in listeners.Where(listener => listener.Target is { } owner && !owner.IsAlive()).ToArray())
            RemoveListener<LoadingEvent>(listener, EventContextType.Scene);
        eventController.RaiseEvent<LoadingEvent>(parameters);
    }
}
