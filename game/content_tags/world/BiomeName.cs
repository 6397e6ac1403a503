/*
 * Names kinds of land by bare words; the prefix Ponds matches PondsVizuv too.
 */
namespace Drelan.SelectiveStrings;

/// <summary>Kinds of land.</summary>
public static class BiomeName
{
    public const string Meadows = "Meadows";
    public const string Ponds = "Ponds";
    public const string Thicket = "Thicket";
    public const string PondsVizuv = "PondsVizuv";
}
