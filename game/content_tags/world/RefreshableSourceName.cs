/*
 * Names the sources that grow back as constants under RefreshableSources/. TerrainTreeType has
 * similar names under the shorter Refreshable/, so Bush there and Bush here are different strings.
 */
namespace Drelan.SelectiveStrings;

/// <summary>Content tags of the sources that grow back.</summary>
public static class RefreshableSourceName
{
    public const string AmberStone = "RefreshableSources/AmberStone";
    public const string Bush = "RefreshableSources/Bush";
    public const string Grass = "RefreshableSources/Grass";
    public const string Hive = "RefreshableSources/Hive";
    public const string Mold = "RefreshableSources/Mold";
    public const string Moss = "RefreshableSources/Moss";
    /// <summary>
    /// One tag stands for a tree, while TerrainTreeType distinguishes TreeSmall, TreeMiddle and
    /// TreeBig.
    /// </summary>
    public const string Tree = "RefreshableSources/Tree";
    public const string Boletus = "RefreshableSources/Boletus";
    public const string Champignons = "RefreshableSources/Champignons";
    public const string HoneyMushrooms = "RefreshableSources/HoneyMushrooms";
    public const string Honeysuckle = "RefreshableSources/Honeysuckle";
    public const string Strawberry = "RefreshableSources/Strawberry";
    public const string Wolfberry = "RefreshableSources/Wolfberry";
}
