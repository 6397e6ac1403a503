using System.Numerics;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;

namespace Drelan.Kesh.Mission.Sources;

/// <summary>Offers in the interaction menu what lies within the player's reach, one option for each thing.</summary>
/// <param name="make">Makes the option when it is first offered.</param>
internal sealed class ReachOffers<T>(ICommonGameView view, Func<T, InteractOptionData> make) where T : notnull
{
    /// <summary>Metres, measured along the ground.</summary>
    public const float Reach = 2;

    private readonly Dictionary<T, InteractOptionData> shown = [];
    private readonly List<T> offered = [];
    private readonly List<T> gone = [];

    public static bool IsNear(Vector3 player, Vector3 thing)
    {
        var (x, z) = (player.X - thing.X, player.Z - thing.Z);
        return x * x + z * z < Reach * Reach;
    }

    /// <summary>Names one thing that is to be offered after the next <see cref="Settle"/>.</summary>
    public void Offer(T thing) => offered.Add(thing);

    /// <summary>Shows what was named since the last time, and withdraws the rest.</summary>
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

    /// <summary>For now: what is still in reach is to be offered again.</summary>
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
