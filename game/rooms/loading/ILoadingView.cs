using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Global.Loading;

public interface ILoadingView : IView
{
    /// <summary>An empty text shows none.</summary>
    void SetHint(string text);

    void SetLoadingPercent(float percent);

    /// <summary>What is shown while waiting; each part may be missing.</summary>
    void SetContent(Sprite? background, Texture? item, string itemName, string itemDescription);

    void SetupSlider(float min, float max);
}
