namespace Drelan.Kesh.Global.PanelManager.UI;

/// <summary>The place that a view takes on its canvas.</summary>
public enum ViewType
{
    /// <summary>The one main screen.</summary>
    Content = 0,

    /// <summary>A second screen beside it.</summary>
    Toolbar = 1,

    /// <summary>Any number, stacked above everything else.</summary>
    PopUp = 2,

    Banner = 3,
}
