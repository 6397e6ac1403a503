/*
 * Names what can stand or lie on the terrain as constants whose first segment is the group: Grass,
 * Refreshable, NotRefreshable or Trash. These tags describe the object on the terrain; the items
 * in ResourceType and the sources in RefreshableSourceName have other paths. Nothing here links
 * the three sets, so a new object needs its connection made elsewhere.
 */
namespace Drelan.SelectiveStrings;

/// <summary>Content tags of the plants, stones and small things to collect on the terrain.</summary>
public static class TerrainTreeType
{
    /// <summary>
    /// The prefix Grass/Grass1 also matches Grass/Grass10, so compare the whole tag to find this
    /// one.
    /// </summary>
    public const string Grass1 = "Grass/Grass1";
    public const string Grass2 = "Grass/Grass2";
    public const string Grass3 = "Grass/Grass3";
    public const string Grass4 = "Grass/Grass4";
    public const string Grass5 = "Grass/Grass5";
    public const string Grass6 = "Grass/Grass6";
    public const string Grass7 = "Grass/Grass7";
    public const string Grass8 = "Grass/Grass8";
    public const string Grass9 = "Grass/Grass9";
    public const string Grass10 = "Grass/Grass10";
    public const string Rock1 = "Refreshable/Rock1";
    /// <summary>
    /// Grouped with the sources and not with Grass1 to Grass10, so the prefix Grass/ doesn't match
    /// it.
    /// </summary>
    public const string HighGrass = "Refreshable/HighGrass";
    public const string Bush = "Refreshable/Bush";
    public const string TreeSmall = "Refreshable/TreeSmall";
    public const string TreeMiddle = "Refreshable/TreeMiddle";
    public const string TreeBig = "Refreshable/TreeBig";
    public const string Boletus = "Refreshable/Boletus";
    public const string Champignons = "Refreshable/Champignons";
    public const string HoneyMushrooms = "Refreshable/HoneyMushrooms";
    public const string Honeysuckle = "Refreshable/Honeysuckle";
    public const string Strawberry = "Refreshable/Strawberry";
    public const string Wolfberry = "Refreshable/Wolfberry";
    public const string BoulderMossy = "Refreshable/BoulderMossy";
    public const string StumpWithMoss = "Refreshable/StumpWithMoss";
    public const string MoldOnFallenTree = "Refreshable/MoldOnFallenTree";
    public const string TreeWithAmber = "Refreshable/TreeWithAmber";
    public const string TreeWithHoney = "Refreshable/TreeWithHoney";
    /// <summary>
    /// Contains the text Refreshable/ but doesn't start with it: test the start of a tag, not
    /// whether it contains the group.
    /// </summary>
    public const string StoneVein = "NotRefreshable/StoneVein";
    /// <summary>
    /// The group Trash begins here. Test for it with the slash, because "Trash" alone also matches
    /// the tags in TrashObjectType, such as TrashObject/Fish.
    /// </summary>
    public const string Branch = "Trash/Branch";
    public const string FlintSmall = "Trash/FlintSmall";
    public const string FlintMiddle = "Trash/FlintMiddle";
    public const string FlintBig = "Trash/FlintBig";
    public const string FlowerSiberian = "Trash/FlowerSiberian";
    public const string FlowerForgetMeNot = "Trash/FlowerForgetMeNot";
    public const string FlowerLoosestrife = "Trash/FlowerLoosestrife";
    public const string MushroomWhite = "Trash/MushroomWhite";
    public const string PebbleSmall = "Trash/PebbleSmall";
    public const string PebbleMiddle = "Trash/PebbleMiddle";
    public const string PebbleBig = "Trash/PebbleBig";
    public const string Grasshopper = "Trash/Grasshopper";

    /// <summary>The tag contains a Cyrillic letter. Don't correct it, as saves and content contain it, too.</summary>
    public const string CedarCone = "Trash/Cedar\u0421one";

    public const string Amanita = "Trash/Amanita";
    /// <summary>
    /// Plural here, while the item is Items/Resources/Flowers/Dandelion, so the item's tag can't be
    /// made by swapping the path.
    /// </summary>
    public const string Dandelions = "Trash/Dandelions";
    public const string Bell = "Trash/Bell";
    public const string FlowerZharok = "Trash/FlowerZharok";
    public const string Plantain = "Trash/Plantain";
    public const string WildOnion = "Trash/WildOnion";
    public const string Speedwell = "Trash/Speedwell";
    /// <summary>
    /// Three objects on the terrain have numbered tags, while ResourceType has a single Log.
    /// </summary>
    public const string Log1 = "Trash/Log1";
    public const string Log2 = "Trash/Log2";
    public const string Log3 = "Trash/Log3";
}
