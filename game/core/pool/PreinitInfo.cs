namespace Drelan.Kesh.Common.Pool;

/// <summary>A pool to make in advance, with that many objects.</summary>
public readonly record struct PreinitInfo(Template Template, int Count);
