/*
 * Names the materials for crafting as constants under the common path Items/Resources/. The class
 * holds no state and does no lookup; a tag works only as a string that equals the one in the
 * content, including upper and lower case. Flowers have a folder of their own one level deeper,
 * and the other materials lie directly under the common path.
 */
namespace Drelan.SelectiveStrings;

/// <summary>Content tags of the crafting resources.</summary>
public static class ResourceType
{
    /// <summary>
    /// A real, non-empty string, so a test for null or empty doesn't catch it.
    /// </summary>
    public const string None = "Items/Resources/None";
    public const string Log = "Items/Resources/Log";
    public const string Grass = "Items/Resources/Grass";
    public const string Stone = "Items/Resources/Stone";
    public const string ProcessedTimber = "Items/Resources/ProcessedTimber";
    public const string Rope = "Items/Resources/Rope";
    public const string FoxSkin = "Items/Resources/FoxSkin";
    public const string DeerSkin = "Items/Resources/DeerSkin";
    public const string MooseSkin = "Items/Resources/MooseSkin";
    /// <summary>
    /// Spelled with "kh", while EquipmentNames.TsytsohaLeatherShoes has only "h", so a text search
    /// for one doesn't find the other.
    /// </summary>
    public const string TsytsokhaSkin = "Items/Resources/TsytsokhaSkin";
    public const string WolfSkin = "Items/Resources/WolfSkin";
    public const string VolkolakHide = "Items/Resources/VolkolakHide";
    public const string BoarTusks = "Items/Resources/BoarTusks";
    public const string BoarSkin = "Items/Resources/BoarSkin";
    public const string HareSkin = "Items/Resources/HareSkin";
    public const string SquirrelSkin = "Items/Resources/SquirrelSkin";
    public const string Feathers = "Items/Resources/Feathers";
    public const string Bones = "Items/Resources/Bones";
    public const string Amber = "Items/Resources/Amber";
    public const string Flint = "Items/Resources/Flint";
    public const string Stick = "Items/Resources/Stick";
    public const string Fangs = "Items/Resources/Fangs";
    public const string ElkAntler = "Items/Resources/ElkAntler";
    public const string Moss = "Items/Resources/Moss";
    public const string Mold = "Items/Resources/Mold";
    public const string Plank = "Items/Resources/Plank";
    public const string Scales = "Items/Resources/Scales";
    /// <summary>
    /// From here on the path has a fourth segment: the prefix Items/Resources/Flowers/ selects
    /// these seven tags, Fern included.
    /// </summary>
    public const string Flower = "Items/Resources/Flowers/Flower";
    public const string Dandelion = "Items/Resources/Flowers/Dandelion";
    public const string Bell = "Items/Resources/Flowers/Bell";
    public const string Fern = "Items/Resources/Flowers/Fern";
    public const string Trollius = "Items/Resources/Flowers/Trollius";
    public const string Kandyk = "Items/Resources/Flowers/Kandyk";
    public const string Plantago = "Items/Resources/Flowers/Plantago";
}
