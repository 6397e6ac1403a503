using System.Numerics;
using Drelan.Kesh.Content.Building;
using Drelan.Kesh.Content.Creatures;
using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Content.Quests;
using Drelan.Kesh.Mission.Boss;
using Drelan.Kesh.Mission.MainQuest;
using Drelan.Kesh.Mission.MobManager;
using Drelan.Kesh.Mission.NPC;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Quest;
using Drelan.SelectiveStrings;
using static Drelan.SelectiveStrings.BuildingType;

namespace Drelan.Kesh.Tests.Play;

/// <summary>The way through the whole game, chapter by chapter. Friends share a village and may take turns.</summary>
internal sealed class Playthrough
{
    private static readonly Dictionary<string, string> offers = new()
    {
        [SpecialistNPCType.Woodman] = "Speak with the woodman", [SpecialistNPCType.Cook] = "Speak with the cook",
        [SpecialistNPCType.Hunter] = "Speak with the hunter",
    };

    private readonly ScreenPlayer player;
    private readonly VillageActions self;
    private Vector3 home, floor, bench, post;

    /// <param name="friend">The friend in whose village the player lives, or null for a village of his own.</param>
    public Playthrough(ScreenPlayer player, Playthrough? friend = null)
    {
        (this.player, self, home) = (player, new(player), player.Position);
        if (friend is not null)
            (home, floor, bench, post) = (friend.home, friend.floor, friend.bench, friend.post);
    }

    private TestGame Game => player.Game;

    private IMainQuestManager Story => Game.Bean<IMainQuestManager>();

    /// <summary>Does quests 1 to 4. The player takes the axe in his hand as soon as he has made it.</summary>
    public void SpendTheFirstNight()
    {
        var fire = self.Build(Bonfire, home, Ring(5)).Position;
        self.Claim(1);
        self.Build(CampingBed, home, Ring(5));
        self.Claim(2);
        self.Make(CraftType.Axe);
        player.Tap(Key.I);
        player.Click(player.Find("ItemCell(Clone)", "Stone axe"));
        player.Tap(Key.I);
        self.Make(CraftType.StoneKnife);
        self.Claim(3);
        self.Make(CraftType.FriedChampignons, fire);
        self.Make(CraftType.FriedChampignons, fire);
        self.Claim(4);
    }

    /// <summary>Does quests 5 to 9.</summary>
    public void BuildAHut()
    {
        post = self.Build(BoundaryPost, home, home + new Vector3(0, 0, 3)).Position;
        self.Claim(5);
        var first = self.Build(StrawFloor, home, home + new Vector3(0, 0, 7));
        floor = first.Position;
        PutHouseOn(first, "Straw");
        self.Claim(6);
        for (var i = 1; i < 4; i++)
            self.Build(StrawFloor, floor + new Vector3(-i * 2.4f - 2, 0, 3), floor - new Vector3(i * 2.4f - 1.3f, 0, 0),
                floor - new Vector3(i * 2.4f - 1.5f, 0, 0));
        Furnish(StrawBed);
        self.Claim(7);
        bench = self.Furnish(StrawWorkbench, floor - new Vector3(7.2f, 0, 0)).Position;
        self.Claim(8);
        var chest = self.Furnish(Chest, floor - new Vector3(4.8f, 0, 0)).Position;
        self.GoTo(chest, "Open the chest");
        player.Click("Larger, for free");
        player.Tap(Key.Escape);
        self.Claim(9);
    }

    /// <summary>Does quests 10 to 14.</summary>
    public void HuntAndGather()
    {
        self.EmptyBag();
        self.Make(CraftType.FlintKnife, bench);
        self.Make(CraftType.FlintSpear, bench);
        self.Claim(10);
        Bring(11);
        Bring(12);
        Bring(13);
        self.Make(CraftType.FoxskinVest, bench);
        self.Make(CraftType.BoarPants, bench);
        self.Claim(14);
    }

    /// <summary>Does quests 15 to 20.</summary>
    public void FoundAVillage()
    {
        self.EmptyBag();
        PutHouseOn(self.Build(WoodenFloor, VillageActions.Around(floor, 4, 9)), "Wooden");
        self.Claim(15);
        Furnish(WoodenBed, WoodenTable, WoodenChair);
        self.Claim(16);
        Enlarge(2);
        for (var i = 0; i < 10; i++)
            self.Build(StrawFloor, VillageActions.Around(floor - new Vector3(4, 0, 2), 4, 12));
        Invite(17, SpecialistNPCType.Woodman, WoodmanChair);
        Invite(18, SpecialistNPCType.Cook, CookStoneOven);
        Invite(19, SpecialistNPCType.Hunter, HunterWorkbench);
        Furnish(BoxWoodman, WoodmanPile, StrawTable, StrawWreath, StrawHayBale, WoodenBench, WoodenShelf, GarlicDeco, OnionDeco, Torch);
        Praise(SpecialistNPCType.Woodman);
        self.Claim(20);
    }

    /// <summary>Does quests 21 to 26.</summary>
    public void MakeItFamous()
    {
        Bring(21);
        Bring(22);
        Furnish(BoxCook, CookSpices, BoxHunter, HunterArrowCraftTable);
        Praise(SpecialistNPCType.Cook);
        Praise(SpecialistNPCType.Hunter);
        Bring(23, ResourceType.VolkolakHide);
        self.Make(CraftType.BoneSpear, bench);
        Bring(24, ResourceType.MooseSkin, ResourceType.ElkAntler);
        Furnish(MooseHead, WoodmanTreeMap, CookBarrel, CookBarrel2, CookBarrel3, CookBarrel4);
        Furnish(HunterFoxPelt, HunterKnife, HunterBoarPelt, HunterDriedMeat, HunterWolfPelt);
        foreach (var villager in offers.Keys)
            Praise(villager);
        self.Claim(25);
        Enlarge(3);
        // The upper floor begins away from everything that stands around the house.
        var deck = self.Build(WoodenFloor, VillageActions.Around(floor - new Vector3(4, 0, 0), 10, 15));
        self.Build(WoodenStair, VillageActions.Around(deck.Position, 1, 4));
        self.EmptyBag();
        self.Claim(26);
    }

    /// <summary>Takes the rewards for everything that a friend has done, up to a quest.</summary>
    public void CatchUp(int last)
    {
        foreach (var quest in QuestLine.All
            .Take(last)
            .Where(quest => !Game.In(() => Game.Bean<IQuestManager>().IsRewardClaimed(quest.Tag))))
            self.Claim(quest.Number);
        self.EmptyBag();
    }

    /// <summary>Follows the story from Veles' table to Vizuv's chair.</summary>
    /// <returns>What the characters and the player have said.</returns>
    public string HearTheTale()
    {
        var heard = self.Talk(Game.In(Story.GetVelesPosition) - new Vector3(0, 0, 1.5f), "Speak with Veles");
        Reads("Find the temple");

        self.Have((WeaponType.Sword, 1));
        player.Tap(Key.I);
        player.Click(player.Find("ItemCell(Clone)", "Sword"));
        player.Tap(Key.I);
        var temple = Game.In(Story.GetTemplePosition);
        self.Stand(temple + new Vector3(3, 0, 0));
        self.Take("Take on all five imps");
        Reads("Beat the imps");
        for (var blows = 0; Line().Contains("Beat the imps"); blows++)
        {
            Assert.True(blows < 300, "The imps survive 300 blows.");
            if (Game.In(() => Game.Bean<IMobManager>().GetNearMobs(40))
                .Where(mob => !mob.IsDead())
                .MinBy(mob => Vector3.Distance(mob.Transform.Position, temple)) is { } imp)
                Strike(imp.Transform, 1.4f);
            else
                player.Step(10);
        }

        var anchutka = Game.In(() => Game.Bean<INPCManager>().GetNPCsByType(NPCName.ImpGreen).Single().Transform);
        heard += self.Talk(anchutka.Position, "Speak with the green imp");
        return heard + self.Talk(StoryPlaces.InArena(new(0, 0.5f, 21)), "Speak with Vizuv");
    }

    /// <summary>Does quest 27, and summons and beats Vizuv. Friends who take no part in the fight are there all the same.</summary>
    public void BeatVizuv()
    {
        Bring(27);
        self.Have(Wildlife.Summoning);
        self.Stand(StoryPlaces.VizuvStone + Vector3.UnitY);
        self.Take("Call to fight");
        var arena = Game.In(() =>
            Game.Engine.Scenes.Active.Roots.Select(root => root.GetBelow<BossArena>()).First(found => found is not null))!;
        player.Until(() => arena.Boss is not null, "Vizuv appears");
        var vizuv = arena.Boss!;
        for (var blows = 0; !vizuv.IsDead(); blows++)
        {
            Assert.True(blows < 400, $"Vizuv has {vizuv.Health.GetHealth()} health left after 400 blows.");
            // Vizuv loses health by other means, but the last blows are real ones with the sword.
            if (vizuv.Health.HealthPercent > 0.04f)
                Game.In(() => vizuv.Hittable.Hit(
                    new() { DamageAmount = vizuv.Health.GetMaxHealth() / 36, DamageDealer = player.Avatar!.PlayerId.ToString() }));
            Strike(vizuv.Transform, 2.4f);
        }
        player.Until(IsTold, "The last cut scene begins");
        Assert.Equal("", Line());
        player.Until(() => !IsTold(), "The last cut scene ends");

        bool IsTold() => player.Words().Any(words => words.StartsWith("The water clears", StringComparison.Ordinal));
    }

    private IEnumerable<Vector3> Ring(float distance) =>
        Enumerable.Range(0, 12).Select(i => home - Vector3.Transform(new(0, 0, distance), Maths.Yaw(i * 30)));

    private void PutHouseOn(Transform ground, string material)
    {
        var wall = self.Build($"Buildings/{material}Wall", At(0, 0), At(0, 1.1f), At(0, -1.1f), At(1.1f, 0), At(-1.1f, 0));
        var way = self.Build($"Buildings/{material}WallWithDoor", At(0, 0), At(0, -1.1f), At(0, 1.1f), At(-1.1f, 0), At(1.1f, 0));
        self.Build($"Buildings/{material}Door", At(0, 0), from side in new[] { 0.9f, -0.9f }
            select way.Position + Vector3.Transform(new(side, 1, 0), way.Rotation));
        self.Build(
            $"Buildings/{material}Roof", At(0, 0), from height in new[] { 2, 1.5f } select wall.Position + new Vector3(0, height, 0));
        self.EmptyBag();

        Vector3 At(float x, float z) => ground.Position + Vector3.Transform(new(x, 0, z), ground.Rotation);
    }

    private void Furnish(params string[] pieces)
    {
        foreach (var piece in pieces)
        {
            self.Furnish(piece, floor - new Vector3(4, 0, 0));
            self.EmptyBag();
        }
    }

    /// <summary>Gets what a quest asks for, and claims the reward.</summary>
    /// <param name="only">The tasks to do, or none for all of them.</param>
    private void Bring(int quest, params string[] only)
    {
        self.Have(QuestLine.Get(quest).Tasks.Where(task => only.Length == 0 || only.Contains(task.Name)));
        self.Claim(quest);
        self.EmptyBag();
    }

    private void Enlarge(int level)
    {
        self.Have(VillageLevels.All[level - 2].Price);
        self.GoTo(post, $"Enlarge the village (level {level - 1} → {level})");
        player.Click("Enlarge the village");
        player.Tap(Key.Escape);
        if (level < VillageLevels.All.Count)
            return;
        // The post must still show what the village can carry.
        self.Stand(post + new Vector3(0, 0, 1.3f));
        player.HoldAlt(true);
        player.Click("Your village");
        player.HoldAlt(false);
        player.Until(() => player.Words().Contains("It can't grow any larger. The forest has said so."),
            "The village has its largest size");
        player.Tap(Key.Escape);
    }

    /// <summary>Finds a villager in the forest, and gives him a workplace.</summary>
    private void Invite(int quest, string who, string workplace)
    {
        var camp = StoryPlaces.Camps[who];
        self.Stand(new(camp.X, 0, camp.Y));
        player.Until(() => Game.Bean<INPCManager>().GetNPCsCountByName(who) == 1, who);
        var villager = Villager(who);
        self.Talk(villager.Transform.Position, offers[who]);
        player.Until(() => villager.CurrentState == 1, $"The {who} comes to the village");
        Furnish(workplace);
        Assert.False(Game.In(() => Game.Bean<IQuestManager>().IsCompleted(QuestLine.Get(quest).Tag)));
        self.Talk(villager.Transform.Position, offers[who]);
        player.Until(() => villager.IsAtWork, $"The {who} is at work");
        self.Claim(quest);
    }

    private void Praise(string who)
    {
        var (villager, skills) = (Villager(who).Transform, Game.Bean<INPCSkillManager>());
        var level = Game.In(() => skills.GetActualNPCLevel(who));
        self.Talk(villager.Position, offers[who]);
        player.Until(() => skills.GetActualNPCLevel(who) == level + 1, $"{who} has learned something", 5);
    }

    private NPCController Villager(string who) => Game.In(() => Game.Bean<INPCManager>().GetNPCsByType(who).Single());

    /// <summary>Strikes once at a target. The player never tires or dies.</summary>
    private void Strike(Transform target, float distance)
    {
        Game.In(() =>
        {
            player.Avatar!.ApplyHealing(100);
            Game.Bean<IPlayerManager>().TeleportPlayer(target.Position + target.Forward * distance + Vector3.UnitY * 0.2f);
        });
        self.Face(target.Position + Vector3.UnitY * distance / 2);
        player.PutUp();
        player.Step(15);
    }

    private string Line() => Game.In(() => Story.GetCurrentPanelData().ShortDescription ?? "");

    private void Reads(string words) => player.Until(() => Line().Contains(words, StringComparison.Ordinal), words);
}
