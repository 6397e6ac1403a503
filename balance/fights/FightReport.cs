using Drelan.Bindwell.Core;
using Drelan.Kesh.Bench;
using Drelan.Kesh.Content.Creatures;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Balance;

/// <summary>Plays fights in the real game, and prints how much health each creature costs with each early weapon.</summary>
internal static class FightReport
{
    private static readonly string[] weapons =
        [WeaponType.WoodenClub, WeaponType.StoneAxe, WeaponType.WoodenSpear, WeaponType.FlintSpear, WeaponType.BoneSpear];

    public static void Write()
    {
        using var engine = new GameEngine();
        using var visit = engine.Enter();
        Game.PlayAlone(engine);
        var start = SceneContext.Instance.GetBean<IPlayerManager>().GetLocalPlayerPosition();
        var fighter = new Fighter(engine);
        Console.WriteLine($"{"health lost by a player who",-50} {"only clicks",12} {"watches",12}");
        foreach (var weapon in weapons)
        {
            fighter.Take(weapon);
            foreach (var creature in Wildlife.All.Select(territory => territory.Creature).Where(Beasts.Fights))
                Console.WriteLine($"{$"{creature}, {weapon}",-50} {fighter.Hunt([creature], start, looks: false),12:0} "
                    + $"{fighter.Hunt([creature], start, looks: true),12:0}");
        }
    }
}
