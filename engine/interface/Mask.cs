namespace Drelan.Engine;

/// <summary>Hides what of the children reaches beyond the element's rectangle. Masks nest.</summary>
public sealed class Mask : Component;
