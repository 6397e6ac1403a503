namespace Drelan.Kesh.Global.Tutorial.Steps;

/// <summary>The button that opens a screen.</summary>
/// <param name="Agent">Key of the agent on it.</param>
/// <param name="Hint">Text key of what is said there.</param>
public readonly record struct PanelOpener(string Agent, string Hint);
