using Drelan.Kesh.Common.Database;

namespace Drelan.Kesh.Mission.TreesManager;

/// <summary>The looks of one kind of thing, which stand side by side in the land.</summary>
public enum TreeVariant
{
    Variant1 = 0,
    Variant2 = 1,
    Variant3 = 2,
    Variant4 = 3,
    Variant5 = 4,
    Variant6 = 5,
}

/// <summary>One look of a kind. The templates need a <see cref="TreeHandler"/>.</summary>
/// <param name="FullPrefab">Name of the template for a thing that was not gathered.</param>
/// <param name="EmptyPrefab">Name of the template for what is left after gathering.</param>
public sealed record TreePrefab(TreeVariant Variant, string FullPrefab, string EmptyPrefab);

/// <summary>A kind of thing that is scattered over the land: trees, bushes, stones to pick up, patches of grass.</summary>
/// <param name="TerrainTreeType">The kind's tag, such as "Refreshable/TreeBig".</param>
public abstract record TerrainTreeInfo([property: SelectiveString("TerrainTreeTypes")] string TerrainTreeType) : IInfo
{
    public IReadOnlyList<TreePrefab> TreePrefabList { get; init; } = [];

    public int BlocksCount { get; init; } = 1;

    public string GetName() => TerrainTreeType;

    /// <summary>The template for a look; null if the kind does not have it.</summary>
    public Template? GetPrefabVariantOfFullness(TreeVariant variant, bool isFull)
    {
        foreach (var prefab in TreePrefabList)
            if (prefab.Variant == variant)
                return GameEngine.Current.Templates.TryFind(isFull ? prefab.FullPrefab : prefab.EmptyPrefab, out var template)
                    ? template
                    : null;
        return null;
    }
}

/// <summary>The kinds that are neither sources nor things to pick up.</summary>
public sealed class TerrainTreesDatabase(IEnumerable<TerrainTreeInfo> entities) : Database<TerrainTreeInfo>(entities);
