namespace Drelan.Kesh.Common.Pool;

/// <summary>A pool to create in advance, with its number of objects.</summary>
public readonly record struct PreinitInfo(Template Template, int Count);
