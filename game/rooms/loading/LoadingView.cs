using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Global.Loading;

/// <summary>The loading screen. It covers the game from the first frame on, until its controller has started and closes it.</summary>
[Singleton]
[PostResolveDependency]
public sealed class LoadingView : Component, ILoadingView
{
    [Inject] private readonly ILoadingUIController controller = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;

    private bool isOpened = true;

    /// <summary>The parent of everything that is visible on the screen.</summary>
    public SceneObject RootCanvas { get; set; } = null!;

    public Image BackgroundImage { get; set; } = null!;

    /// <summary>Shown behind the item's picture.</summary>
    public Image BackgroundItemImage { get; set; } = null!;

    public TexturePicture ItemImage { get; set; } = null!;

    public Slider LoadingSlider { get; set; } = null!;

    public Label LoadingPercentText { get; set; } = null!;

    public Label HintText { get; set; } = null!;

    public Label ItemNameText { get; set; } = null!;

    public Label ItemDescriptionText { get; set; } = null!;

    public void Open()
    {
        if (isOpened)
            return;
        SetLoadingPercent(0);
        SetHint("");
        SetContent(null, null, "", "");
        RootCanvas.SetActive(true);
        isOpened = true;
        controller.OnOpen();
    }

    public void Close()
    {
        if (!isOpened)
            return;
        RootCanvas.SetActive(false);
        isOpened = false;
        controller.OnClose();
    }

    public void SetHint(string text) => ShowIfAny(HintText, text);

    public void SetLoadingPercent(float percent)
    {
        LoadingSlider.Value = percent;
        LoadingPercentText.Text = localizationManager.Number(percent, "%");
    }

    public void SetContent(Sprite? background, Texture? item, string itemName, string itemDescription)
    {
        BackgroundImage.Sprite = background;
        BackgroundImage.Color = background is null ? Color.Black : Color.White;
        ItemImage.Texture = item;
        ItemImage.SceneObject.SetActive(item is not null);
        BackgroundItemImage.SceneObject.SetActive(item is not null);
        ShowIfAny(ItemDescriptionText, itemDescription);
        ShowIfAny(ItemNameText, itemName);
    }

    public void SetupSlider(float min, float max) => (LoadingSlider.Min, LoadingSlider.Max) = (min, max);

    public new bool IsActive() => isOpened;

    public IUIController? GetCurrentController() => controller;

    public SceneObject? GetSceneObject() => SceneObject;

    public ViewType GetViewType() => ViewType.Content;

    public bool IsOverlapFocus() => true;

    public void OnFocus() { }

    public void OnFocusLost() { }

    public void ResetInputCallers() { }

    private static void ShowIfAny(Label label, string text)
    {
        label.SceneObject.SetActive(text.Length > 0);
        label.Text = text;
    }
}
