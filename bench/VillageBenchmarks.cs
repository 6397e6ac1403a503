using System.Diagnostics;
using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Content;
using Drelan.Kesh.Content.Building;
using Drelan.Kesh.Global.GameStart;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Terrain;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Bench;

/// <summary>Measures a village larger than that of any player, in the real game.</summary>
internal static class VillageBenchmarks
{
    private const int Pieces = 5000;

    [Benchmark]
    public static IEnumerable<Figure> Village()
    {
        using var engine = Game.Start();
        using var visit = engine.Enter();
        Game.PlayAlone(engine);
        var buildings = SceneContext.Instance.GetBean<IBuildingManager>();
        buildings.SetFreeBuild(true);
        Put(buildings, BuildingType.BoundaryPost, default);
        yield return new("A frame before the village", Measure.Milliseconds(() => engine.Step(1 / 60.0), 100), "ms");
        var start = Stopwatch.GetTimestamp();
        var pieces = Measure.Many(Pieces);
        for (var i = 0; i < pieces; i++)
            Put(buildings, i);
        if (buildings.GetBuildingStates().Count != pieces + 1)
            throw new InvalidOperationException("Not all of the village stands.");
        yield return new($"{Pieces} pieces put up", Stopwatch.GetElapsedTime(start).TotalMilliseconds, "ms");
        // Runs until the code that draws the pieces is compiled with all optimisations.
        for (var i = Measure.Many(600); i > 0; i--)
            engine.Step(1 / 60.0);
        yield return new("A frame among them", Measure.Milliseconds(() => engine.Step(1 / 60.0), 100), "ms");

        var next = pieces;
        var (solver, ids) = (SceneContext.Instance.GetBean<IBuildingsSolver>(), new Stack<string>());
        yield return new("One more", Measure.Milliseconds(() => ids.Push(Put(buildings, next++)!), 100), "ms", 2);
        yield return new("One less, and what falls", Measure.Milliseconds(() =>
        {
            // Removing a floor also removes the walls on it.
            if (buildings.GetBuildingById(ids.Pop()) is not { gameObject: { } last })
                return;
            buildings.RemoveBuilding(last, removedByMe: true, saveToRemote: true, moved: false);
            solver.SolveBuildings(destroyUnstableObjects: true, refreshAnchors: false, null);
        }, 100), "ms", 2);

        var placement = SceneContext.Instance.GetBean<IBuildApplyUIController>();
        placement.OpenCloseBuildApplyToolbar(BuildingType.WoodenWall, moveBoundaryPost: false);
        var view = SceneContext.Instance.GetBean<IBuildApplyView>();
        yield return new("Where a wall could stand, each frame", Measure.Milliseconds(() =>
            view.ShowTemporaryBuilding(BuildingType.WoodenWall, moveBoundaryPost: false)), "ms", 0.5);

        GlobalContext.Instance.GetBean<IGameStartManager>().ExitGame();
        Game.Until(engine, () => engine.Scenes.Active.Name == "MenuScene");
        yield return new("Its world opens again, the longest frame", Game.PlayAlone(engine), "ms", 1000);
    }

    /// <summary>Measures what a village full of life costs the game's own thread, without the graphics library.</summary>
    [Benchmark]
    public static IEnumerable<Figure> LivingVillage()
    {
        using var engine = Game.Start();
        using var visit = engine.Enter();
        Game.PlayAlone(engine);
        Renderer.Of(engine).Quality = Quality.Low;
        var players = SceneContext.Instance.GetBean<IPlayerManager>();
        var village = new LargeVillage(players.GetLocalPlayerPosition());
        players.TeleportPlayer(village.Gate);
        village.Raise(Measure.Many(2000));
        village.Populate();
        var frames = new List<double[]>();
        for (var i = Measure.Many(1800); i > 0; i--)
        {
            engine.Step(1 / 30.0);
            frames.Add([.. Enum.GetValues<FramePart>().Select(part => engine.Work[part])]);
        }
        frames.RemoveRange(0, frames.Count / 2);
        foreach (var part in Enum.GetValues<FramePart>())
            yield return new(
                $"A frame of a living village: {part}", frames.Select(frame => frame[(int)part]).Order().ElementAt(frames.Count / 2), "ms");
        yield return new("A frame of a living village", frames.Select(frame => frame.Sum()).Order().ElementAt(frames.Count / 2), "ms", 4);
    }

    /// <summary>Places one piece of the village: floors in long rows, each with a wall and a roof.</summary>
    private static string? Put(IBuildingManager buildings, int number)
    {
        var (cell, part) = (number / 3, number % 3);
        var place = new Vector3(cell % 60 * 2.4f - 72, 0, cell / 60 * 4.8f - 67);
        SceneContext.Instance.GetBean<ITerrainManager>().TryGetPointOnTerrain(place, out place);
        return part switch
        {
            0 => Put(buildings, BuildingType.WoodenFloor, place),
            1 => Put(buildings, BuildingType.WoodenWall, place + new Vector3(0, 0, -1.2f)),
            _ => Put(buildings, BuildingType.WoodenRoof, place + new Vector3(0, 2.4f, 0)),
        };
    }

    private static string? Put(IBuildingManager buildings, string name, Vector3 place) =>
        buildings.BuildOnWorldPoint(name, place, Quaternion.Identity, grounded: true, moved: false, null);
}
