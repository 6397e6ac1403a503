using System.Numerics;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Menu.FirstCustomization;

/// <summary>Where a new player chooses how to look, and his name.</summary>
public interface IFirstCustomizationView : IView
{
    void SetMannequin(RenderTexture? texture);

    /// <summary>In pixels.</summary>
    Vector2 GetPortraitSize();

    string GetUserName();

    void SetUserName(string name);

    /// <param name="afterAction">What the player was about to do.</param>
    /// <param name="viewClose">Can be left without choosing.</param>
    void Open(Action? afterAction, bool viewClose);
}
