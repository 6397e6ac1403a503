using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Input;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Tour.Story;

/// <summary>A player strikes at the air twice, and is then hit himself.</summary>
internal static class FirstBlows
{
    public static void Begin(string weapon)
    {
        var context = SceneContext.Instance;
        var (players, input) = (context.GetBean<IPlayerManager>(), context.GetBean<IInputManager>());
        var film = new SceneObject("Film").Add<Film>();
        context.Engine.Scenes.Active.Add(film.SceneObject);
        context.GetBean<IInventoryManager>().EquipItem(context.GetBean<IDatabaseManager>().GetInfo<IItemInfo>(weapon)!);
        film.Moments =
        [
            (0.3f, "first"), (0.34f, ""), (0.37f, ""), (0.4f, ""),
            (1.35f, "second"), (1.39f, ""), (1.42f, ""), (1.45f, ""),
            (4.04f, "struck"), (4.1f, ""), (4.2f, ""), (4.4f, ""),
        ];
        foreach (var time in (float[])[0.1f, 1.15f])
        {
            film.At(time, () => input.RaiseLogicalInputEvent(InputType.Attack, true));
            film.At(time + 0.1f, () => input.RaiseLogicalInputEvent(InputType.Attack, false));
        }
        film.At(4, () => players.GetLocalPlayer()!.ApplyDamage(new()
        {
            DamageAmount = 35,
            DamageDealerPosition = players.GetLocalPlayerPosition() + Vector3.UnitX,
        }));
    }
}
