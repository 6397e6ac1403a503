using System.Numerics;

namespace Drelan.Engine;

/// <summary>
/// A shape made by code, in one or more levels of detail. It is built once for all games, when first needed and on
/// whatever thread needs it, so its recipe must depend on nothing but its arguments.
/// </summary>
public sealed class Mesh
{
    /// <summary>Cells along a melted shape, one number for each of the two further levels.</summary>
    private static readonly int[] melted = [12, 6];

    private readonly Lazy<MeshData>[] levels;

    /// <param name="recipe">Draws the shape; the number is the level of detail, 0 for near.</param>
    /// <param name="detailDistances">Metres beyond which each further level is drawn.</param>
    public Mesh(Action<MeshBuilder, int> recipe, uint seed = 1, params float[] detailDistances)
    {
        DetailDistances = detailDistances;
        Levels = detailDistances.Length + 1;
        levels = new Lazy<MeshData>[Levels + melted.Length];
        for (var i = 0; i < levels.Length; i++)
        {
            var level = i;
            levels[i] = new(() => Make().MadeBy(Make));

            MeshData Make() => level < Levels ? Build(recipe, seed, level) : Melting.Melt(Level(Levels - 1), melted[level - Levels]);
        }
    }

    public Mesh(Action<MeshBuilder> recipe, uint seed = 1) : this((builder, _) => recipe(builder), seed) { }

    /// <summary>Those that its recipe draws.</summary>
    public int Levels { get; }

    /// <summary>With those that are made of the last one, for what is seen small.</summary>
    internal int AllLevels => levels.Length;

    /// <summary>The shape as it looks from near. Builds it if nobody has yet.</summary>
    public MeshData Data => levels[0].Value;

    /// <summary>The wind blows through it and both sides of its faces are seen, as with leaves.</summary>
    public bool TwoSided { get; init; }

    /// <summary>How strongly the spirit world outlines it, 0 to 1.</summary>
    public float Outline { get; init; } = 1;

    /// <summary>It is there to be read: however small it is in the picture, it never becomes simpler.</summary>
    public bool IsSign { get; init; }

    /// <summary>Flat faces within it, as loops of corners, that nobody sees past: what lies behind them is not drawn.</summary>
    public Vector3[][] Hides { get; init; } = [];

    internal float[] DetailDistances { get; }

    /// <summary>Below this size in the picture a melted shape looks the same.</summary>
    internal const float PixelsMelted = 28;

    public MeshData Level(int level) => levels[level].Value;

    /// <summary>Whether that level has been built, so that its size costs nothing.</summary>
    internal bool IsBuilt(int level) => levels[level].IsValueCreated;

    /// <summary>The same for its shape.</summary>
    internal bool IsAtHand(int level) => IsBuilt(level) && Level(level).IsAtHand;

    private static MeshData Build(Action<MeshBuilder, int> recipe, uint seed, int level)
    {
        var builder = new MeshBuilder(seed);
        recipe(builder, level);
        return builder.Finish();
    }
}
