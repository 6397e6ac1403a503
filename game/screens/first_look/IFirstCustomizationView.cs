using System.Numerics;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Menu.FirstCustomization;

/// <summary>The screen on which a new player chooses his look and his name.</summary>
public interface IFirstCustomizationView : IView
{
    void SetMannequin(RenderTexture? texture);

    /// <summary>Size of the portrait on the screen, in pixels.</summary>
    Vector2 GetPortraitSize();

    string GetUserName();

    void SetUserName(string name);

    /// <param name="afterAction">Called when the player has chosen: it continues what he was about to do.</param>
    /// <param name="viewClose">Whether the player may leave the screen without choosing.</param>
    void Open(Action? afterAction, bool viewClose);
}
