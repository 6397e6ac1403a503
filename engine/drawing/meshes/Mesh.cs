using System.Numerics;

namespace Drelan.Engine;

/// <summary>
/// A shape that is built by code, in one or more levels of detail. It is built once for all games in the process, when and on
/// whatever thread it is first needed. So its recipe must depend on nothing but its arguments.
/// </summary>
public sealed class Mesh
{
    /// <summary>
    /// Cells across a simplified shape, for each of the two levels that follow those of the recipe. See <see cref="MeshSimplifier"/>.
    /// </summary>
    private static readonly int[] simplified = [12, 6];

    private readonly Lazy<MeshData>[] levels;

    /// <param name="recipe">Builds the shape. The number is the level of detail, 0 for the nearest.</param>
    /// <param name="detailDistances">Distances in metres beyond which each further level is drawn.</param>
    public Mesh(Action<MeshBuilder, int> recipe, uint seed = 1, params float[] detailDistances)
    {
        DetailDistances = detailDistances;
        Levels = detailDistances.Length + 1;
        levels = new Lazy<MeshData>[Levels + simplified.Length];
        for (var i = 0; i < levels.Length; i++)
        {
            var level = i;
            levels[i] = new(() => Make().MadeBy(Make));

            MeshData Make() => level < Levels
                ? Build(recipe, seed, level)
                : MeshSimplifier.Simplify(Level(Levels - 1), simplified[level - Levels]);
        }
    }

    public Mesh(Action<MeshBuilder> recipe, uint seed = 1) : this((builder, _) => recipe(builder), seed) { }

    /// <summary>Number of levels that the recipe builds.</summary>
    public int Levels { get; }

    /// <summary>
    /// Number of all levels, with those that <see cref="MeshSimplifier"/> makes of the last one for things that are small in the picture.
    /// </summary>
    internal int AllLevels => levels.Length;

    /// <summary>The shape as seen from near. Builds it if it has not been built yet.</summary>
    public MeshData Data => levels[0].Value;

    /// <summary>Whether both sides of faces are visible, as with leaves.</summary>
    public bool TwoSided { get; init; }

    /// <summary>How strongly the spirit world outlines the shape, 0 to 1.</summary>
    public float Outline { get; init; } = 1;

    /// <summary>
    /// Whether the player has to read the shape, like an arrow: then it is never simplified, however small it is in the picture.
    /// </summary>
    public bool NeverSimplified { get; init; }

    /// <summary>Flat opaque faces within the shape, as loops of corners. Things that are wholly behind them are not drawn.</summary>
    public Vector3[][] Occluders { get; init; } = [];

    internal float[] DetailDistances { get; }

    /// <summary>Size in the picture, in pixels, below which a simplified shape looks the same.</summary>
    internal const float PixelsSimplified = 28;

    public MeshData Level(int level) => levels[level].Value;

    /// <summary>Whether a level has been built, so that reading its size costs nothing.</summary>
    internal bool IsBuilt(int level) => levels[level].IsValueCreated;

    /// <summary>Whether the corners of a level are in memory, so that reading them costs nothing.</summary>
    internal bool IsAtHand(int level) => IsBuilt(level) && Level(level).IsAtHand;

    private static MeshData Build(Action<MeshBuilder, int> recipe, uint seed, int level)
    {
        var builder = new MeshBuilder(seed);
        recipe(builder, level);
        return builder.Finish();
    }
}
