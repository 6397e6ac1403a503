using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Content;
using Drelan.Kesh.Global.Clock;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Terrain;

namespace Drelan.Kesh.Listen;

/// <summary>
/// Runs the real game without a window, with the settings of a new player, and records every sound that loudspeakers would play.
/// </summary>
internal sealed class Recording : IDisposable
{
    private const double Frame = GameClock.PhysicsStep;

    private readonly GameEngine engine = new(new() { LogSink = Tell });
    private readonly IDisposable visit;
    private readonly List<float> tape = [];

    public Recording()
    {
        visit = engine.Enter();
        GameContent.AddTo(engine);
        engine.Scenes.Load("GlobalContext");
        engine.Step(0);
        KnownPlayer.SkipFirstRun();
        Until(() => IsIn("MenuScene"));
        engine.Module<Audio>().Recorder = played => tape.AddRange(played);
    }

    public static IPlayerManager Players => Bean<IPlayerManager>();

    public InputScript Hand => engine.Module<InputDevices>().Script;

    public static T Bean<T>() where T : class => SceneContext.Instance.GetBean<T>();

    public void PlayAlone(float hour)
    {
        KnownPlayer.PlayAlone();
        Until(() => IsIn("GameScene") && Players.GetLocalPlayer()?.GetRigidbody().IsKinematic == false);
        GoTo(Players.GetLocalPlayerPosition(), hour);
    }

    /// <summary>Moves the player to a place and the clock to an hour, and waits until the land around him has loaded.</summary>
    public void GoTo(Vector3 place, float hour)
    {
        Players.TeleportPlayer(place);
        Until(Bean<ITerrainManager>().IsFullLoaded);
        Players.PlaceOnTerrain();
        Players.GetLocalPlayer()!.SetFreezeHP(true);
        Bean<IWeatherManager>().SkipTimeTo(hour);
        Pass(3);
    }

    /// <summary>Plays for some seconds and returns the sound. Samples for the left and the right ear alternate.</summary>
    /// <param name="act">Called at the beginning, and then every <paramref name="every"/> seconds.</param>
    public float[] Take(float seconds, float every = 1, Action? act = null)
    {
        tape.Clear();
        for (var left = seconds; left > 0; left -= every)
        {
            act?.Invoke();
            Pass(MathF.Min(left, every));
        }
        return [.. tape];
    }

    public void Pass(float seconds)
    {
        for (var frames = (int)Math.Round(seconds / Frame); frames > 0; frames--)
            engine.Step(Frame);
    }

    public void Dispose()
    {
        visit.Dispose();
        engine.Dispose();
    }

    private static void Tell(LogEntry entry)
    {
        if (entry.Level == LogLevel.Error)
            Console.Error.WriteLine(entry);
    }

    private bool IsIn(string scene) => engine.Scenes.Active is { IsLoaded: true } active && active.Name == scene;

    private void Until(Func<bool> condition)
    {
        for (var frames = 0; !condition(); frames++)
        {
            if (frames > 10_000)
                throw new TimeoutException("The game does not go on.");
            engine.Step(Frame);
        }
    }
}
