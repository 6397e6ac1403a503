using Drelan.Kesh.Global.Preferences;

namespace Drelan.Kesh.Tests.Items;

/// <summary>A player, and what is on his disk.</summary>
/// <param name="folder">The save folder, which identifies the player when he comes back.</param>
/// <param name="slowness">See <see cref="DiskPreferences.Slowness"/>.</param>
internal sealed class Visitor(TestRoom room, string folder, int slowness)
{
    private readonly Dictionary<string, string> disk = [];

    public TestGame? Game { get; private set; }

    public void Come()
    {
        Game = room.Join(folder);
        Game.OpenItems(disk: disk);
        ((DiskPreferences)Game.Bean<IPreferenceManager>()).Slowness = slowness;
        room.Step(3);
    }

    public void Go(bool killed)
    {
        if (!killed)
        {
            Game!.In(() =>
            {
                Game.Engine.Rooms.Leave();
                Game.Bean<IPreferenceManager>().EmergencySave();
            });
            room.Step();
        }
        room.Lose(Game!);
        Game = null;
    }
}
