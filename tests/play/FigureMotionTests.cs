using System.Numerics;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Content.Puppets;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.NPC;
using Drelan.Kesh.Mission.Terrain;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Play;

/// <summary>What changes from one frame to the next, which no picture shows.</summary>
public sealed class FigureMotionTests : IDisposable
{
    private readonly SoloPlayer player = new();

    public FigureMotionTests() => player.PlayAlone();

    public void Dispose() => player.Dispose();

    [Fact]
    public void The_players_hands_only_jerk_when_he_strikes()
    {
        var animator = player.Avatar!.Animator;
        Watch("takes a bow", () => Take(WeaponType.QualityBow));
        Watch("takes a sword", () => Take(WeaponType.Sword));
        Watch("runs", () => player.Hand.Press(Key.W));
        Watch("strikes out of the run", () => player.Hand.Press(MouseButton.Left));
        player.Hand.Release(MouseButton.Left);
        Watch("stops", () => player.Hand.Release(Key.W));
        Watch("is struck", () => player.Avatar!.ApplyDamage(new() { DamageAmount = 8, DamageDealerPosition = player.Position + Vector3.UnitX }));
        Watch("plays the guitar", () => player.Avatar!.Emote(EmoteClips.GuitarPlaying));
        Watch("dances", () => player.Avatar!.Emote(EmoteClips.Dance1));
        foreach (var (what, act) in new (string, Action)[]
        {
            ("takes a bow right after a blow", () => Take(WeaponType.QualityBow)),
            ("chops right after a blow", Chop),
            ("waves right after a blow", () => player.Avatar!.Emote(EmoteClips.Hi)),
        })
        {
            Watch("takes an axe", () => Take(WeaponType.StoneAxe));
            player.ClickAim();
            player.Until(() => animator.CurrentState(1).Name == "Gap0", "The blow ends");
            Watch(what, act);
        }
        player.Until(() => !player.Avatar!.IsCombatStance(), "The fight is over");
        player.Game.In(Chop);
        player.Step(60);
        Watch("strikes while he chops", () => player.Hand.Press(MouseButton.Left));

        void Watch(string what, Action act)
        {
            player.Game.In(act);
            for (var i = 0; i < 60; i++)
            {
                var (before, strikes) = (Hands(), animator.CurrentState(1).Name.StartsWith("Attack", StringComparison.Ordinal));
                player.Step(1);
                var now = Hands();
                if (!strikes)
                    Assert.True(Vector3.Distance(before.Left, now.Left) < 0.2f && Vector3.Distance(before.Right, now.Right) < 0.2f,
                        $"A hand jerks from {before} to {now} when the player {what}.");
            }
        }

        (Vector3 Left, Vector3 Right) Hands() => (animator.Skeleton.Place(Bones.HandL), animator.Skeleton.Place(Bones.HandR));
    }

    [Fact]
    public void A_player_neither_dances_nor_chops_in_the_air_and_leaps_right_after_a_landing()
    {
        var animator = player.Avatar!.Animator;
        player.Game.In(() => player.Avatar!.Emote(EmoteClips.Dance1));
        player.Step(20);
        player.Hand.Press(Key.LeftShift);
        player.Step(5);
        player.Hand.Release(Key.LeftShift);
        Assert.Equal("Dash", animator.CurrentState().Name);
        player.Until(() => animator.CurrentState().Name == "Idle", "The dash ends");
        player.Game.In(() => player.Avatar!.Emote(EmoteClips.Dance1));
        player.Step(20);
        player.Hand.Press(Key.Space);
        player.Step(10);
        Assert.Equal("Leap", animator.CurrentState().Name);
        player.Until(() => animator.CurrentState().Name == "Land", "The player lands");
        player.Step(5);
        Assert.Equal("Leap", animator.CurrentState().Name);
        player.Game.In(Chop);
        player.Step(5);
        Assert.Equal("Leap", animator.CurrentState().Name);
    }

    [Fact]
    public void An_archer_who_dies_while_he_draws_his_bow_lies_on_the_ground_and_shoots_no_arrow()
    {
        player.Game.In(() =>
        {
            player.Bag.AddToInventory(WeaponType.WoodenArrows, 2, default);
            Take(WeaponType.QualityBow);
        });
        player.Step(30);
        player.ClickAim();
        player.Step(8);
        player.Game.In(() => player.Avatar!.ApplyDamage(new() { DamageAmount = 1000 }));
        player.Step(90);
        Assert.InRange(player.Avatar!.Animator.Skeleton.Place(Bones.Head).Y, 0, 0.4f);
        Assert.Equal(2, player.Count(WeaponType.WoodenArrows));
    }

    /// <summary>The feet stay where they stand if the walk animation is as fast as the villager, and never starts again.</summary>
    [Fact]
    public void A_villagers_feet_do_not_slide_while_he_walks()
    {
        var villager = player.Game.In(() => player.Game.Engine.Templates.TryFind("Characters/Trader", out var template)
            ? template.Instantiate(position: player.Position + new Vector3(3, 0, 0))
            : throw new KeyNotFoundException());
        var figure = villager.GetBelow<NPCFigure>()!;
        var animator = figure.SceneObject.Get<Animator>()!;
        figure.Clips = VillageClips.WithStaff;
        player.Until(() => animator.Clips != figure.Clips, "The villager makes a pause");
        for (var i = 0; i < 400; i++)
        {
            var played = animator.CurrentState().NormalizedTime;
            player.Game.In(() => Walk(villager.Transform));
            player.Step(1);
            if (i < 80)
                continue;
            Assert.Equal(NPCWalk.WalkSpeed, animator.Velocity.Length(), 0.02f);
            Assert.True(animator.CurrentState().NormalizedTime > played, "The villager's walk starts again.");
            Assert.Same(figure.Clips, animator.Clips);
        }
    }

    private void Chop() => player.Avatar!.BeginCollectState(player.Position + Vector3.UnitZ,
        player.Game.Bean<IDatabaseManager>().GetInfo<ToolItemInfo>(WeaponType.StoneAxe), 3, () => { }, null, null);

    private void Take(string weapon) => player.Bag.EquipItem(player.Game.Bean<IDatabaseManager>().GetInfo<IItemInfo>(weapon)!);

    private void Walk(Transform body)
    {
        var place = body.Position + Vector3.UnitZ * (NPCWalk.WalkSpeed * GameClock.PhysicsStep);
        body.Position = player.Game.Bean<ITerrainManager>().TryGetPointOnTerrain(place, out var ground) ? ground : place;
    }
}
