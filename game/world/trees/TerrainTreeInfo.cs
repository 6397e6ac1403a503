using Drelan.Kesh.Common.Database;

namespace Drelan.Kesh.Mission.TreesManager;

/// <summary>Looks of one kind that stand side by side in the land.</summary>
public enum TreeVariant
{
    Variant1 = 0,
    Variant2 = 1,
    Variant3 = 2,
    Variant4 = 3,
    Variant5 = 4,
    Variant6 = 5,
}

/// <summary>One look of a kind; the templates carry a <see cref="TreeHandler"/>.</summary>
/// <param name="FullPrefab">Name of the template.</param>
/// <param name="EmptyPrefab">What is left after it was gathered.</param>
public sealed record TreePrefab(TreeVariant Variant, string FullPrefab, string EmptyPrefab);

/// <summary>A kind of what the land is strewn with: trees, bushes, stones to pick up, patches of grass.</summary>
/// <param name="TerrainTreeType">Its tag, such as "Refreshable/TreeBig".</param>
public abstract record TerrainTreeInfo([property: SelectiveString("TerrainTreeTypes")] string TerrainTreeType) : IInfo
{
    public IReadOnlyList<TreePrefab> TreePrefabList { get; init; } = [];

    public int BlocksCount { get; init; } = 1;

    public string GetName() => TerrainTreeType;

    /// <summary>The template of that look; none when the kind does not have it.</summary>
    public Template? GetPrefabVariantOfFullness(TreeVariant variant, bool isFull)
    {
        foreach (var prefab in TreePrefabList)
            if (prefab.Variant == variant)
                return GameEngine.Current.Templates.TryFind(isFull ? prefab.FullPrefab : prefab.EmptyPrefab, out var template) ? template : null;
        return null;
    }
}

/// <summary>Kinds that are neither sources nor forage.</summary>
public sealed class TerrainTreesDatabase(IEnumerable<TerrainTreeInfo> entities) : Database<TerrainTreeInfo>(entities);
