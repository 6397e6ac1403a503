namespace Drelan.Kesh.Global.Tutorial.Steps;

/// <summary>A button that opens a screen, or a part of a screen.</summary>
/// <param name="Agent">Key of the agent on the button.</param>
/// <param name="Hint">Text key of the text beside the button.</param>
public readonly record struct PanelOpener(string Agent, string Hint);
