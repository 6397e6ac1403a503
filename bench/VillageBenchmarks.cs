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

/// <summary>A village larger than anybody's, in the real game.</summary>
internal static class VillageBenchmarks
{
    private const int Pieces = 5000;

    [Benchmark]
    public static IEnumerable<Figure> Village()
    {
        using var engine = Game.Start();
        using var visit = engine.Enter();
        GameContent.AddTo(engine);
        Enter(engine);
        var buildings = SceneContext.Instance.GetBean<IBuildingManager>();
        buildings.SetFreeBuild(true);
        Put(buildings, BuildingType.BoundaryPost, default);
        yield return new("A frame before the village", Measure.Milliseconds(() => engine.Step(1 / 60.0), 100), "ms");
        var start = Stopwatch.GetTimestamp();
        for (var i = 0; i < Pieces; i++)
            Put(buildings, i);
        if (buildings.GetBuildingStates().Count != Pieces + 1)
            throw new InvalidOperationException("Not all of the village stands.");
        yield return new($"{Pieces} pieces put up", Stopwatch.GetElapsedTime(start).TotalMilliseconds, "ms");
        for (var i = 0; i < 60; i++)
            engine.Step(1 / 60.0);
        yield return new("A frame among them", Measure.Milliseconds(() => engine.Step(1 / 60.0), 100), "ms");

        var next = Pieces;
        var (solver, ids) = (SceneContext.Instance.GetBean<IBuildingsSolver>(), new Stack<string>());
        yield return new("One more", Measure.Milliseconds(() => ids.Push(Put(buildings, next++)!), 100), "ms", 2);
        yield return new("One less, and what falls", Measure.Milliseconds(() =>
        {
            // A floor takes the walls on it along.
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
        Until(engine, () => engine.Scenes.Active.Name == "MenuScene");
        yield return new("Its world opens again, the longest frame", Enter(engine), "ms", 1000);
    }

    /// <summary>What the game's own thread does for a village full of life, but for the graphics library.</summary>
    [Benchmark]
    public static IEnumerable<Figure> LivingVillage()
    {
        using var engine = Game.Start();
        using var visit = engine.Enter();
        GameContent.AddTo(engine);
        Enter(engine);
        Renderer.Of(engine).Quality = Quality.Low;
        var players = SceneContext.Instance.GetBean<IPlayerManager>();
        var village = new LargeVillage(players.GetLocalPlayerPosition());
        players.TeleportPlayer(village.Gate);
        village.Raise(2000);
        village.Populate();
        var frames = new List<double[]>();
        for (var i = 0; i < 600; i++)
        {
            engine.Step(1 / 30.0);
            if (i >= 300)
                frames.Add([.. Enum.GetValues<FramePart>().Select(part => engine.Work[part])]);
        }
        foreach (var part in Enum.GetValues<FramePart>())
            yield return new($"A frame of a living village: {part}", frames.Select(frame => frame[(int)part]).Order().ElementAt(frames.Count / 2), "ms");
        yield return new("A frame of a living village", frames.Select(frame => frame.Sum()).Order().ElementAt(frames.Count / 2), "ms", 4);
    }

    /// <summary>Comes into the own world. Returns the longest frame on the way, in which the services start: milliseconds.</summary>
    private static double Enter(GameEngine engine)
    {
        if (engine.Scenes.Active.Name != "MenuScene")
            engine.Scenes.Load("GlobalContext");
        engine.Step(0);
        KnownPlayer.SkipFirstRun();
        Until(engine, () => engine.Scenes.Active.Name == "MenuScene");
        KnownPlayer.PlayAlone();
        return Until(engine, () => engine.Scenes.Active.Name == "GameScene" && SceneContext.Instance.GetBean<ITerrainManager>().IsFullLoaded());
    }

    private static double Until(GameEngine engine, Func<bool> condition)
    {
        var longest = 0.0;
        for (var frames = 0; !condition(); frames++)
        {
            if (frames > 5000)
                throw new TimeoutException("The world doesn't open.");
            var start = Stopwatch.GetTimestamp();
            engine.Step(1 / 60.0);
            longest = Math.Max(longest, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        return longest;
    }

    /// <summary>Floors in long rows, each with a wall and a roof.</summary>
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
