using System.Diagnostics;
using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Input;
using Drelan.Kesh.Content;
using Drelan.Kesh.Content.Building;
using Drelan.Kesh.Global.Consent;
using Drelan.Kesh.Global.Loading;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Program;

/// <summary>
/// Plays a short game by itself, from the start of the program on, and prints how long each part of it took. On a busy machine,
/// compare the processor times. The game's saves are not kept.
/// </summary>
internal sealed class PerformanceRun
{
    public const string Option = "--pace";

    public const string Village = "village";

    private const double StandingSeconds = 10;

    /// <summary>Seconds in the menu before the game starts. No player finds the button sooner.</summary>
    private const double LookingSeconds = 2;

    /// <summary>Seconds for which the player walks in one direction. Each of these legs has a line in the output.</summary>
    private const double SecondsPerLeg = 40;

    private const float LeastMetresPerLeg = 40;

    private readonly GameEngine engine;
    private readonly Action step;
    private readonly Process process = Process.GetCurrentProcess();
    private readonly List<long> allocations = [];
    private readonly List<double> frames = [];
    private readonly List<double>[] work = [.. Enum.GetValues<FramePart>().Select(_ => new List<double>())];
    private DateTime wall;
    private TimeSpan processor;

    public PerformanceRun(GameEngine engine, Action step)
    {
        (this.engine, this.step) = (engine, step);
        // Nobody is there to accept the privacy policy.
        engine.Module<SaveStore>().SetBool(PrivacyPolicyPrefs.PrivacyPolicyAcceptedKey, true);
        engine.Scenes.Loaded += SkipFirstRun;
    }

    public static bool IsWay(string way) => way == Village || double.TryParse(way, out _);

    /// <param name="way">"village" measures life in a large village. A number is the minutes to walk; 0 ends with the first step
    /// on the ground, which shows that the program works.</param>
    public void Run(string way)
    {
        var shown = Stopwatch.GetTimestamp();
        engine.Module<Presenter>().Shown += () =>
        {
            frames.Add(Stopwatch.GetElapsedTime(shown).TotalMilliseconds);
            shown = Stopwatch.GetTimestamp();
        };
        Console.WriteLine($"{"",-24} {"wall s",8} {"cpu s",8} {"frames/s",9} {"median ms",10} {"worst ms",9} {"bytes/frame",12} {"MB",6}"
            + string.Concat(Enum.GetNames<FramePart>().Select(part => $" {part.ToLowerInvariant(),9}")) + "  worst frame");
        wall = process.StartTime;
        Part("start to window", () => true);
        Part("menu", () => IsIn("MenuScene") && frames.Count > 0);
        Part("looking at the menu", After(LookingSeconds));
        KnownPlayer.PlayAlone();
        Part("play alone to ground", () => IsIn("GameScene") && Avatar?.GetRigidbody().IsKinematic == false && !Loading.IsOpen());
        if (way == Village)
            LiveInVillage();
        else if (double.Parse(way) is > 0 and var minutes)
            Walk(minutes);
    }

    private static ILoadingUIController Loading => GlobalContext.Instance.GetBean<ILoadingUIController>();

    private static NetworkPlayer? Avatar => SceneContext.Instance.GetBean<IPlayerManager>().GetLocalPlayer();

    private void Walk(double minutes)
    {
        Part("the land settles", After(StandingSeconds));
        Part("standing", After(StandingSeconds));
        var start = Avatar!.Transform.Position;
        var (way, moved) = (0f, LeastMetresPerLeg);
        var inputs = SceneContext.Instance.GetBean<IInputManager>();
        for (var left = minutes * 60; left > 0 && engine.Running; left -= SecondsPerLeg)
        {
            if (moved < LeastMetresPerLeg)
                PassObstacle();
            inputs.RaiseInputEvent(InputType.VerticalMove, 1);
            Part($"walking, {way:0} m", After(Math.Min(left, SecondsPerLeg)));
            way += moved = Vector3.Distance(start, Avatar!.Transform.Position);
            start = Avatar.Transform.Position;
        }
        inputs.RaiseInputEvent(InputType.VerticalMove, 0);
        Part("standing again", After(StandingSeconds));
    }

    /// <summary>Stands in front of a village of 2,000 pieces, then walks through it. Attacks do not hurt the player.</summary>
    private void LiveInVillage()
    {
        var village = new LargeVillage(Avatar!.Transform.Position);
        SceneContext.Instance.GetBean<IPlayerManager>().TeleportPlayer(village.Gate);
        village.Raise(2000);
        Part("the village settles", After(StandingSeconds));
        village.Populate();
        Part("everybody comes", After(StandingSeconds));
        village.Stir();
        Part("before the village", After(StandingSeconds));
        village.Stir();
        SceneContext.Instance.GetBean<IInputManager>().RaiseInputEvent(InputType.VerticalMove, 1);
        Part("through the village", After(StandingSeconds));
    }

    private void Part(string name, Func<bool> isOver)
    {
        allocations.Clear();
        frames.Clear();
        Array.ForEach(work, part => part.Clear());
        while (engine.Running && !isOver())
            Step();
        process.Refresh();
        var (now, used) = (DateTime.Now, process.TotalProcessorTime);
        Console.WriteLine($"{name,-24} {(now - wall).TotalSeconds,8:0.00} {(used - processor).TotalSeconds,8:0.00} "
            + $"{frames.Count / (now - wall).TotalSeconds,9:0.0} {Median(frames),10:0.0} {frames.DefaultIfEmpty().Max(),9:0} "
            + $"{Median(allocations),12} {process.WorkingSet64 >> 20,6}" + string.Concat(work.Select(part => $" {Median(part),9:0.00}"))
            + $"  {WorstFrame()}");
        (wall, processor) = (now, used);
    }

    /// <summary>Returns the part that took longest in the frame with the most work, and its milliseconds.</summary>
    private string WorstFrame()
    {
        if (allocations.Count == 0)
            return "";
        var worst = Enumerable.Range(0, allocations.Count).MaxBy(frame => work.Sum(part => part[frame]));
        var part = Enum.GetValues<FramePart>().MaxBy(part => work[(int)part][worst]);
        return $"{part.ToString().ToLowerInvariant()} {work[(int)part][worst]:0}";
    }

    /// <summary>Marks the intro and the choice of a look as done, as soon as the scene after the consent has loaded.</summary>
    private static void SkipFirstRun(Scene scene, LoadMode mode)
    {
        if (scene.Name == PrivacyPolicyManager.NextSceneToLoadName)
            KnownPlayer.SkipFirstRun();
    }

    /// <summary>Moves the player 150 m on when an obstacle has stopped him.</summary>
    private static void PassObstacle()
    {
        var players = SceneContext.Instance.GetBean<IPlayerManager>();
        players.TeleportPlayer(Avatar!.Transform.Position + new Vector3(150, 0, 0));
        players.PlaceOnTerrain();
    }

    private static T? Median<T>(List<T> values) => values.Order().ElementAtOrDefault(values.Count / 2);

    private static Func<bool> After(double seconds)
    {
        var clock = Stopwatch.StartNew();
        return () => clock.Elapsed.TotalSeconds > seconds;
    }

    private void Step()
    {
        var bytes = GC.GetAllocatedBytesForCurrentThread();
        step();
        allocations.Add(GC.GetAllocatedBytesForCurrentThread() - bytes);
        for (var part = 0; part < work.Length; part++)
            work[part].Add(engine.Work[(FramePart)part]);
    }

    private bool IsIn(string scene) => engine.Scenes.Active is { IsLoaded: true } active && active.Name == scene;
}
