namespace Drelan.Kesh.Global.PanelManager;

/// <summary>Whoever can hide the interface, and shows it again.</summary>
public interface IUIHider;
