namespace Drelan.Engine;

/// <summary>Hides all parts of the children that lie outside the element's rectangle. Masks can be nested.</summary>
public sealed class Mask : Component;
