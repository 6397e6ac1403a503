namespace Drelan.Kesh.Global.PanelManager.UI;

/// <summary>Where a view belongs on its canvas.</summary>
public enum ViewType
{
    /// <summary>The main view. Only one is open at a time.</summary>
    Content = 0,

    /// <summary>A second view beside the content.</summary>
    Toolbar = 1,

    /// <summary>A view above the others. Any number can be open.</summary>
    PopUp = 2,

    Banner = 3,
}
