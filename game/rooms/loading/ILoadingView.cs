using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Global.Loading;

public interface ILoadingView : IView
{
    /// <summary>Shows a hint. An empty text hides it.</summary>
    void SetHint(string text);

    void SetLoadingPercent(float percent);

    /// <summary>Sets what is shown during loading. Each part may be null or empty.</summary>
    void SetContent(Sprite? background, Texture? item, string itemName, string itemDescription);

    void SetupSlider(float min, float max);
}
