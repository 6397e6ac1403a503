namespace Drelan.Kesh.Global.PanelManager;

/// <summary>Marks an object that can hide the user interface.</summary>
public interface IUIHider;
