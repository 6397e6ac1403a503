using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Content.Effects;
using Drelan.Kesh.Content.Meshes;
using Drelan.Kesh.Content.Puppets;
using Drelan.Kesh.Global.GameStart;

namespace Drelan.Kesh.Content;

/// <summary>
/// Draws a single hidden frame. Whatever is drawn for the first time takes many times as long as later, so one thing of each kind
/// that the menu shows is drawn while the real game is still starting.
/// </summary>
public sealed class Warmup : IDisposable
{
    private readonly GameEngine game;

    /// <summary>Builds the hidden scene. May run on any thread.</summary>
    public Warmup(GameWindow window)
    {
        game = new(new() { Headless = false, Window = window, IsShown = false, HasSound = false, Width = 160, Height = 90 });
        using var visit = game.Enter();
        Fonts.Install(game);
        game.Scenes.Register(nameof(Warmup), Build);
        game.Scenes.Load(nameof(Warmup));
        game.Step(0);
        game.Module<UserInterface>().PaintAhead();
    }

    /// <summary>Draws the hidden frame. Must run on the thread that has opened the window.</summary>
    public void Draw()
    {
        game.Module<Screen>().Show();
        game.Step(0);
    }

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Starts a game without a window and runs its first frames while the player is still in the menu. Code that runs for the
    /// first time takes several times as long, too.
    /// </summary>
    public static void EnterWorld()
    {
        using var game = new GameEngine();
        using var visit = game.Enter();
        GameContent.AddTo(game);
        game.Scenes.Load("GlobalContext");
        game.Step(0);
        GlobalContext.Instance.GetBean<IGameStartManager>().StartGame(GameStartType.Offline, "");
        // The first step builds the world, the second begins to run it.
        game.Step(0);
        game.Step(0);
    }

    private static void Build(SceneBuilder s) => s
        .Object("Camera", o => o.Viewer())
        .Object("Ground", o => o.At(-50, 0, -20).With<TerrainSurface>(ground =>
            ground.Fill(new(-50, 0, -20), 100, 17, static (_, _) => 0, static (_, _, _, _) => Palette.Meadow)))
        .Object("Pond", o => o.At(0, 0.1f, 2).With<WaterSurface>(water => water.Fill(new(-2, 0), new(2, 4), 1, static (_, _) => 1)))
        .Object("Pebbles", o => o.With<InstanceField>(pebbles =>
        {
            pebbles.Mesh = Stones.Pebble;
            // Near and far pebbles are drawn in different ways.
            foreach (var away in (float[])[4, 20, 45])
                pebbles.Add(new(new(away / 5, 0, away)));
        }))
        .Object("Fire", o => o.At(3, 0, 8).Piece(Campfire.Place).Burning())
        .Object("Somebody", o => o.At(1.5f, 0, 6.4f).Figure(People.Player, HumanGraph.All))
        .Object("Fireflies", o => o.At(0, 1.4f, 12).With<ParticleEmitter>(emitter => emitter.Kind = Fires.Fireflies))
        .Object(InterfaceBuilding.Element("Canvas"), canvas => canvas.With<Canvas>()
            .Element("Title", part => part.Pin(Anchor.Top, 0, 120, 880, 70).Title("Kesh", 60, Theme.Red, Anchor.Centre)));
}
