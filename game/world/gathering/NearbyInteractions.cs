using System.Numerics;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;

namespace Drelan.Kesh.Mission.Sources;

/// <summary>Shows an option in the interaction menu for each thing within the player's reach.</summary>
/// <param name="make">Creates the option when a thing is first offered.</param>
internal sealed class NearbyInteractions<T>(ICommonGameView view, Func<T, InteractOptionData> make) where T : notnull
{
    /// <summary>How far the player reaches along the ground, in metres.</summary>
    public const float Reach = 2;

    private readonly Dictionary<T, InteractOptionData> shown = [];
    private readonly List<T> offered = [];
    private readonly List<T> gone = [];

    public static bool IsNear(Vector3 player, Vector3 thing)
    {
        var (x, z) = (player.X - thing.X, player.Z - thing.Z);
        return x * x + z * z < Reach * Reach;
    }

    /// <summary>
    /// Whether the player can reach a part of a tile. Things across the border between two tiles are offered, too, as players don't see it.
    /// </summary>
    /// <param name="size">Width of a tile in metres.</param>
    public static bool IsNear(Vector3 player, TileCoord tile, float size) =>
        LandRect.OfTile(tile, size).DistanceTo(player.X, player.Z) < Reach;

    /// <summary>Adds a thing whose option is shown from the next <see cref="Settle"/> on.</summary>
    public void Offer(T thing) => offered.Add(thing);

    /// <summary>Shows the options for the things that were offered since the last call, and removes all others.</summary>
    public void Settle()
    {
        foreach (var thing in shown.Keys)
            if (!offered.Contains(thing))
                gone.Add(thing);
        foreach (var thing in gone)
            Withdraw(thing);
        foreach (var thing in offered)
            if (!shown.ContainsKey(thing))
            {
                var option = make(thing);
                option.Thing = thing;
                shown.Add(thing, option);
                view.GetInteractMenuController().ShowInteractMenu(true, option);
            }
        gone.Clear();
        offered.Clear();
    }

    public void Withdraw(T thing)
    {
        if (Hide(thing))
            view.GetInteractMenuController().Forget(thing);
    }

    /// <summary>Removes all options for now. The things that are still in reach must be offered again.</summary>
    public void WithdrawAll()
    {
        foreach (var thing in shown.Keys.ToArray())
            Hide(thing);
    }

    private bool Hide(T thing)
    {
        if (!shown.Remove(thing, out var option) || !view.IsAlive())
            return false;
        view.GetInteractMenuController().ShowInteractMenu(false, option);
        return true;
    }
}
