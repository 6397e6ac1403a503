using System.Numerics;
using Drelan.Engine;
using Drelan.Kesh.Content;
using Drelan.Kesh.Content.Land;

namespace Drelan.Kesh.Balance;

/// <summary>The things that players can gather around the start. The game's own land generator places them.</summary>
internal static class Surroundings
{
    /// <summary>The seed of one world among many.</summary>
    private const int Seed = 198241578;

    /// <summary>How many tiles of land count in each direction from the start.</summary>
    private const int TilesEachWay = 4;

    /// <summary>Distance in metres up to which trees and bushes count, as there are enough of them near the start.</summary>
    private const float WoodReach = 260;

    /// <summary>The positions of all things, rounded to metres, by the last part of their tags. The nearest ones come first.</summary>
    public static ILookup<string, Vector2> Places { get; } = Find();

    private static ILookup<string, Vector2> Find()
    {
        using var engine = new GameEngine(new());
        GameContent.AddTo(engine);
        using var visit = engine.Enter();
        var graph = LandPlan.Create(engine.Templates);
        graph.Set(GrowthStage.ForageSeed, 3);
        foreach (var stage in graph.Stages)
            stage.Seed = Seed;
        var useful = Sources.All.Select(source => source.GetName()).Concat(Forage.All.Select(thing => thing.GetName()))
            .Select(tag => tag[(tag.IndexOf('/') + 1)..]).ToHashSet();
        return Enumerable.Range(-TilesEachWay, 2 * TilesEachWay)
            .SelectMany(x => Enumerable.Range(-TilesEachWay, 2 * TilesEachWay).Select(z => new TileCoord(x, z)))
            .SelectMany(coord => On(Make(graph, coord)))
            .Where(thing => useful.Contains(thing.Name) || thing.Name.StartsWith("Object/", StringComparison.Ordinal))
            .OrderBy(thing => thing.Place.Length())
            .Where(thing => thing.Name is not ("TreeSmall" or "TreeMiddle" or "TreeBig" or "Bush") || thing.Place.Length() < WoodReach)
            .ToLookup(thing => thing.Name, thing => Vector2.Round(thing.Place, MidpointRounding.AwayFromZero));
    }

    private static TileWork Make(LandGraph graph, TileCoord coord)
    {
        var tile = new TileWork(graph, coord);
        foreach (var stage in graph.Stages)
            stage.Run(tile);
        return tile;
    }

    private static IEnumerable<(string Name, Vector2 Place)> On(TileWork tile) => tile.Trees
        .Select(tree => (tile.Graph.Prototypes[tree.Prototype].Name.Split('_')[0],
            new Vector2(tile.Rect.X + tree.Position.X * tile.Rect.Width, tile.Rect.Z + tree.Position.Z * tile.Rect.Depth)))
        .Concat(tile.Objects.Where(thing => thing.Template.Name is "Fish" or "Crayfish")
            .Select(thing => ($"Object/{thing.Template.Name}", new Vector2(thing.Position.X, thing.Position.Z))));
}
