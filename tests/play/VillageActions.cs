using System.Numerics;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Content.Building;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Dialogs;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Quest;
using Drelan.Kesh.Mission.Terrain;
using Drelan.Kesh.Tests.Rooms;

namespace Drelan.Kesh.Tests.Play;

/// <summary>
/// The actions of a player who lives in a village. He is spared the walking and gathering; everything else he does with screen
/// and keys.
/// </summary>
internal sealed class VillageActions(ScreenPlayer player)
{
    private static readonly Dictionary<BuildingsTab, string> tabs = new()
    {
        [BuildingsTab.General] = "House", [BuildingsTab.Machines] = "Workshops", [BuildingsTab.Hiking] = "Camp",
        [BuildingsTab.Furniture] = "Furniture",
    };

    private TestGame Game => player.Game;

    /// <summary>Fills the bag with what would take an afternoon to gather.</summary>
    public void Have(params IEnumerable<(string Item, int Amount)> things) => Game.In(() =>
    {
        foreach (var (item, amount) in things)
            if (player.Bag.GetItemInventoryCount(item) is var had && had < amount)
                Assert.True(player.Bag.AddToInventory(item, amount - had, default) is not null, $"The bag has no room for {item}.");
    });

    public void EmptyBag() => Game.In(() =>
    {
        for (var slot = 0; slot < player.Bag.GetInventorySize(); slot++)
            if (player.Bag.GetSlotItem(slot) is { } item)
                player.Bag.RemoveInventoryItem(slot, item.stackSize);
    });

    /// <summary>Chooses a building plan, and tries one place after the other, as players do in a forest.</summary>
    /// <param name="from">Where the player stands.</param>
    public Transform Build(string building, Vector3 from, params IEnumerable<Vector3> places) =>
        Build(building, places.Select(place => (from, place)));

    /// <summary>Chooses a building plan, and tries one place after the other, as players do in a forest.</summary>
    public Transform Build(string building, IEnumerable<(Vector3 From, Vector3 At)> places)
    {
        Have(BuildingCosts.All.Single(cost => cost.Building == building).Parts);
        var (tab, title) = Game.In(() =>
        {
            var info = Game.Bean<IDatabaseManager>().GetInfo<IBuildingInfo>(building)!;
            return (tabs[info.GetCategory()], Game.Global<ILocalizationManager>().Translate(info.GetTitle()));
        });
        var (before, paid) = (Standing(), Paid());
        player.Tap(Key.B);
        player.Click(tab);
        player.ScrollTo(title);
        player.Click(title, "Choose this");
        var reasons = new HashSet<string>();
        var stands = new Vector3(float.NaN);
        foreach (var (from, place) in places)
        {
            if (stands != from)
                Stand(stands = from);
            Face(place);
            player.PutUp();
            if (Paid() != paid)
            {
                player.Tap(Key.Escape);
                player.Until(() => Standing().Length > before.Length, building, 5);
                return Standing().Except(before).Single();
            }
            reasons.UnionWith(Refusals());
        }
        player.Tap(Key.Escape);
        throw new InvalidOperationException($"There is no place for {building}: {string.Join(" ", reasons)}");

        int Paid() => BuildingCosts.All.Single(cost => cost.Building == building).Parts.Sum(part => player.Count(part.Item));
    }

    /// <summary>Places a thing where the village has room for it: on a floor, on a wall, or on the ground.</summary>
    public Transform Furnish(string building, Vector3 middle)
    {
        var kind = BuildingPieces.All.Single(piece => piece.Tag == building).Kind;
        var pieces = Game.In(() => Game.Engine.Scenes.Active.Roots.SelectMany(root => root.AllBelow<AnchoredBuilding>())
            .Where(piece => piece.PartType == (kind == PartType.WallFurniture ? PartType.Wall : PartType.Floor))
            .Select(piece => piece.Transform).OrderBy(piece => Vector3.Distance(piece.Position, middle)).ToArray());
        var taken = Game.In(() => Standing().Select(piece => piece.Position).Except(pieces.Select(piece => piece.Position)).ToArray());
        IEnumerable<(Vector3, Vector3)> places = kind switch
        {
            // If every wall seems full, there may still be room between the places that were tried first.
            PartType.WallFurniture => from aside in new[] { 0, 0.35f }
                from piece in pieces
                from side in new[] { 2.2f, -2.2f }
                from x in new[] { 0, 0.7f, -0.7f }
                from y in new[] { 1.3f, 1.9f, 0.6f }
                    select (Beside(piece, x, 0, side), Beside(piece, x + aside, y, 0)),
            PartType.FloorFurniture => from piece in pieces from x in new[] { 0, 0.7f, -0.7f } from z in new[] { 0, 0.7f, -0.7f }
                let place = Beside(piece, x, 0, z) where taken.All(other => Vector3.Distance(other, place) > 0.8f)
                from side in new[] { 2, -2 } select (Beside(piece, x, 0.2f, z + side), place),
            _ => Around(middle, 4, 13),
        };
        return Build(building, places);

        static Vector3 Beside(Transform piece, float x, float y, float z) =>
            piece.Position + Vector3.Transform(new(x, y, z), piece.Rotation);
    }

    /// <summary>Returns places on the ground around a middle, each with a place further out to look from.</summary>
    public static IEnumerable<(Vector3 From, Vector3 At)> Around(Vector3 middle, int near, int far) =>
        from away in Enumerable.Range(near, far - near) from turn in Enumerable.Range(0, 12)
        let way = Vector3.Transform(Vector3.UnitZ, Maths.Yaw(turn * 30))
        select (middle + way * (away + 3), middle + way * away);

    private Transform[] Standing() => Game.In(() => Game.Engine.Scenes.Active.Roots.SelectMany(root => root.AllBelow<AnchoredBuilding>())
        .Select(piece => piece.Transform).ToArray());

    /// <summary>Returns the reasons on the screen why the chosen piece can't be placed.</summary>
    private IEnumerable<string> Refusals()
    {
        var known = Game.In(() => new[]
        {
            "DONT_HAVE_BOUNDARY_POST", "CANNOT_BUILD_MORE", "ONLY_ONE_BOUNDARY_POST", "CAN_BE_BUILT_ONLY_ON_GROUND",
            "CAN_NOT_WITH_OUT_OTHER_BLOCKS",
            "PLACE_ALREADY_TAKEN", "CAN_NOT_WITH_OUT_FLOOR", "CAN_NOT_WITH_OUT_WALL", "CLOSER_BOUNDARY_POST",
            "CONSTRUCTION_WILL_BE_UNSTABLE", "NOT_ENOUGH_RESOURCES", "RESOURCES_LIMIT",
        }.Select(key => Game.Global<ILocalizationManager>().Translate(key)).ToArray());
        return player.Words().Intersect(known);
    }

    /// <summary>Makes something by hand, or at a workbench or a fire.</summary>
    public void Make(string recipe, Vector3 bench = default)
    {
        var (scheme, title) = Game.In(() =>
        {
            var found = Game.Bean<IDatabaseManager>().GetInfo<ICraftScheme>(recipe)!;
            return (found, Game.Global<ILocalizationManager>().Translate(found.GetCraftResult().Item.GetTitle()));
        });
        Have(scheme.GetNeededParts().Select(part => (part.Item.GetName(), part.NeededAmount)));
        if (!scheme.IsWorkbenchCraft())
        {
            player.Tap(Key.C);
            player.Craft(title);
            player.Tap(Key.C);
            return;
        }
        GoTo(bench, scheme is CulinaryRecipe ? "Cook" : "Use the workbench");
        player.Find("RecipeCell(Clone)", title);
        player.Click("Craft x1");
        player.Until(() => player.Words().Contains("Take"), $"'{title}' is made", scheme.GetWorkbenchCraftTime() + 5);
        player.Click("Take");
        player.Tap(Key.Escape);
    }

    /// <summary>Takes the reward of a quest in the journal.</summary>
    public void Claim(int number)
    {
        var quest = $"Quest/Help/HelpQuest{number}";
        player.Until(() => Game.Bean<IQuestManager>().IsCompleted(quest), quest, 5);
        player.Tap(Key.J);
        player.Find("QuestSlot(Clone)", Game.In(() => Game.Global<ILocalizationManager>().Translate($"{quest}_INFO")));
        player.Click("Take the reward", "Thank you");
        player.Tap(Key.Escape);
        Assert.True(Game.In(() => Game.Bean<IQuestManager>().IsRewardClaimed(quest)), quest);
    }

    public void Stand(Vector3 place)
    {
        Game.In(() => Game.Bean<IPlayerManager>().TeleportPlayer(
            Game.Bean<ITerrainManager>().TryGetPointOnTerrain(place, out var ground) && ground.Y > place.Y
                ? ground
                : place + Vector3.UnitY * 0.1f));
        player.Until(() => !player.Avatar!.GetRigidbody().IsKinematic, "The land at the new place is loaded");
        player.Step(10);
    }

    /// <summary>Approaches a thing from different sides until an option is offered, and takes it.</summary>
    public void GoTo(Vector3 thing, string offer)
    {
        for (var turn = 0; turn < 360; turn += 45)
        {
            Stand(thing + Vector3.Transform(Vector3.UnitZ * 1.3f, Maths.Yaw(turn)));
            if (player.Words().Contains(offer))
                break;
        }
        Take(offer);
    }

    /// <summary>
    /// Turns towards a place as well as possible. From some places the player can't look down far enough, and a cut scene holds
    /// the camera.
    /// </summary>
    public void Face(Vector3 place)
    {
        for (var frames = 0; frames < 60 && !Game.In(() => player.TurnTo(place)); frames++)
            player.Step(1);
    }

    /// <summary>Takes an option that is offered.</summary>
    public void Take(string offer)
    {
        player.Until(() => player.Words().Contains(offer), $"'{offer}' is offered, not only {string.Join(", ", player.Words())}", 8);
        // If many options are offered, a line may move away from under the cursor.
        for (var tries = 0; tries < 4 && player.Words().Contains(offer); tries++)
        {
            player.HoldAlt(true);
            player.Click(offer);
            player.HoldAlt(false);
            player.Step(5);
        }
    }

    /// <summary>Speaks with a character, and always gives the first answer.</summary>
    /// <returns>All words on the screen during the conversation.</returns>
    public string Talk(Vector3 who, string offer)
    {
        var heard = new HashSet<string>();
        var talk = Game.Bean<IDialogsView>();
        for (var tries = 0; !Game.In(talk.IsActive); tries++)
        {
            Assert.True(tries < 4, $"'{offer}' does not open a conversation.");
            GoTo(who, offer);
        }
        for (var turn = 0; Game.In(talk.IsActive); turn++)
        {
            Assert.True(turn < 60, $"The conversation after '{offer}' does not end.");
            heard.UnionWith(player.Words());
            if (Game.In(() => talk.GetButtons().Any(button => button.ActiveSelf)))
                player.Tap(Key.Digit1);
            else
                player.Tap(Key.Space);
        }
        player.Step(5);
        return string.Join('\n', heard);
    }
}
