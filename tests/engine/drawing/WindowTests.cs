using System.Diagnostics;

namespace Drelan.Kesh.Tests.Engine.Drawing;

/// <summary>What no headless game can show.</summary>
public sealed class WindowTests
{
    [Fact]
    public void A_captured_mouse_goes_on_beyond_the_edge_of_the_screen()
    {
        if (!TestProcess.HasScreen())
            return;
        using var game = new TestGame(new() { Headless = false, Width = 640, Height = 360 });
        game.Step(3);
        Hand("search", "--name", "Kesh", "windowfocus");
        game.Step(3);
        game.Engine.Module<Screen>().CursorCaptured = true;
        game.Step(3);
        var way = 0f;
        for (var i = 0; i < 50; i++)
        {
            Hand("mousemove_relative", "100", "0");
            game.Step();
            way += game.Engine.Module<InputDevices>().MouseDelta.X;
        }
        Assert.InRange(way, 4500, 5500);
    }

    private static void Hand(params string[] words)
    {
        using var tool = Process.Start("xdotool", words);
        tool.WaitForExit();
    }
}
