using System.Numerics;
using Drelan.Kesh.Common.Input;
using Drelan.Kesh.Content.Puppets;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.PlayerPropertiesManager;
using Drelan.Kesh.Mission.PlayerStats;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Player;

public sealed class LookTests
{
    [Fact]
    public void Only_owned_looks_can_be_worn_and_are_saved()
    {
        var saved = new MemoryPreferences();
        saved.SaveValue(
            ChosenLook.FirstStartPlayerStateKey, new CustomizationState { SkinColor = 2, HairColor = CustomizationType.Paint2 });
        using var game = new PlayerGame(preferences: saved);
        game.Game.In(() =>
        {
            game.Manager.ApplyCustomization(CustomizationType.Hair2Bogatyr);
            Assert.Contains(CustomizationType.Hair1, game.Manager.GetCustomizations());
            game.Manager.UnlockCustomization(CustomizationType.Hair2Bogatyr);
            game.Manager.ApplyCustomization(CustomizationType.Hair2Bogatyr);
            game.Manager.ApplyCustomization(CustomizationType.FacePaint3);
        });
        var look = saved.LoadValue(PlayerManager.PlayerStatePreferenceKey, new PlayerState()).CustomizationState;
        Assert.Equal(
            (2, CustomizationType.Paint2, CustomizationType.FacePaint3), (look.SkinColor, look.HairColor, look.FaceVegetationColor));
        Assert.Equal([CustomizationType.Hair2Bogatyr, CustomizationType.FaceHairDefault], look.Customizations!.Values);
    }

    [Fact]
    public void A_weapon_changed_while_the_avatar_appears_is_shown()
    {
        using var game = new PlayerGame().Land();
        var players = game.Game.Bean<IPlayersIdManager>();
        game.Game.In(() => players.UnregisterPlayer(game.Player));
        game.Hold(WeaponType.StoneAxe);
        game.Game.In(() => players.RegisterPlayer(game.Player));
        game.Hold(WeaponType.WoodenSpear);
        game.Game.Step();
        Assert.Same(WeaponClips.Spear, game.Player.Animator.Clips);
    }

    [Fact]
    public void A_weapon_drawn_by_a_spirit_looks_like_the_spirit()
    {
        using var game = new PlayerGame().Land();
        game.Game.In(game.Player.GoToNav);
        game.Hold(WeaponType.StoneAxe);
        game.Game.Step(5);
        var held = game.Game.In(() => game.Player.PlayerClothes.RightHand!.AllBelow<MeshRenderer>(inactiveToo: true).ToList());
        Assert.NotEmpty(held);
        Assert.All(held, part => Assert.Same(game.Player.SceneObject.Get<AvatarLooks>()!.SpiritMaterial, part.Material));
    }

    [Fact]
    public void The_string_of_a_bow_bends_to_the_hand_that_draws_it()
    {
        using var game = new PlayerGame().Land();
        game.Hold(WeaponType.QualityBow);
        var animator = game.Player.Animator;
        game.Game.In(() => animator.Play("Attack0", 1, 0.5f));
        game.Game.Step();
        var hand = game.Player.Transform.ToWorld(animator.Skeleton.Place(Bones.ItemL));
        var halves = Assert.Single(game.Player.PlayerClothes.RightHand!.Children).Children;
        Assert.Equal(2, halves.Count);
        Assert.All(halves, half => Assert.InRange(Vector3.Distance(hand, half.Transform.ToWorld(Vector3.UnitZ)), 0, 0.01f));
    }

    [Fact]
    public void A_weapon_glides_to_the_back_of_a_player_who_waves_and_into_his_hand_again()
    {
        using var game = new PlayerGame().Land();
        game.Hold(WeaponType.StoneAxe);
        game.Game.Step(20);
        game.Game.In(() => game.Player.Emote(EmoteClips.Hi));
        var places = new List<Vector3>();
        for (var frame = 0; frame < 300; frame++)
        {
            game.Game.Step(seconds: 0.01);
            var hand = game.Player.PlayerClothes.RightHand!.Transform;
            places.Add(hand.LocalPosition + Vector3.Transform(0.4f * Vector3.UnitZ, hand.LocalRotation));
        }
        Assert.True(places.Min(place => place.Z) < -0.1f && places[^1].Z > 0, "The axe has been on the back.");
        Assert.InRange(places.Zip(places.Skip(1), Vector3.Distance).Max(), 0, 0.3f);
    }

    [Fact]
    public void A_player_who_waves_right_after_a_blow_has_his_axe_on_his_back()
    {
        using var game = new PlayerGame().Land();
        game.Hold(WeaponType.StoneAxe);
        game.Press(InputType.Attack);
        game.Game.Until(() => game.Player.Animator.CurrentState(1).Name == "Gap0", 2);
        game.Game.In(() => game.Player.Emote(EmoteClips.Hi));
        game.Game.Step(15);
        Assert.InRange(game.Player.PlayerClothes.RightHand!.Transform.LocalPosition.Z, -0.3f, -0.1f);
    }

    [Fact]
    public void An_archer_takes_his_shield_from_his_back_while_he_blocks()
    {
        using var game = new PlayerGame().Land();
        var (player, hand) = (game.Player, game.Player.PlayerClothes.LeftHand!.Transform);
        game.Game.In(() =>
        {
            game.Game.Bean<IPlayerPropertiesManager>().SetProperty(
                InventoryManager.EquipmentStatePreferenceKey, new Dictionary<int, string> { [5] = WeaponType.Shield, [6] = WeaponType.StickBow });
            foreach (var modifier in new[] { "BlockAmount", "BlockChance", "BlockSector", "StaminaThreshold" })
                game.Game.Bean<IPlayerStatsManager>().AddStatModifier($"Block/ShieldWood{modifier}");
        });
        game.Game.Step(20);
        Assert.False(IsInHand());
        // Whether a shield blocks is a matter of chance.
        game.Game.Until(() =>
        {
            player.ApplyDamage(new() { DamageAmount = 0.1f, DamageDealerPosition = player.Transform.Position + player.Transform.Forward });
            return player.Animator.GetBool("Block");
        });
        game.Game.Step(15);
        Assert.True(IsInHand());
        game.Game.Step(100);
        Assert.False(IsInHand());

        bool IsInHand() => hand.LocalPosition == player.Animator.Skeleton.Place(Bones.ItemL);
    }
}
