using System.Numerics;
using System.Reflection;
using Drelan.Kesh.Content.Quests;
using Drelan.Kesh.Global.Network;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Mission.Boss;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Map;
using Drelan.Kesh.Mission.MobManager;
using Drelan.Kesh.Mission.NPC;
using Drelan.Kesh.Mission.Pets;
using Drelan.Kesh.Mission.Quest;
using Drelan.Kesh.Mission.RoomPropertiesManager;
using Drelan.Rooms;
using Drelan.SelectiveStrings;
using static Drelan.Kesh.Tests.Intruder;

namespace Drelan.Kesh.Tests.Play;

/// <summary>
/// A guest writes every record, raises every event and makes every call of the game, with each value in turn replaced by one that
/// no game would send. The host and a friend play on, and the host's world opens again from his disk, with friends and without.
/// </summary>
public sealed class WorstGuestTests : IDisposable
{
    /// <summary>What the game logs about messages that it ignores.</summary>
    private static readonly string[] refusals = ["update player type", "No InstantiationData", "Instantiation data error"];

    private readonly string saves = Directory.CreateTempSubdirectory("kesh-host-").FullName;
    private readonly TestRoom room = Companion.NewRoom();
    private int sent;

    public void Dispose()
    {
        room.Dispose();
        Directory.Delete(saves, recursive: true);
    }

    [Fact]
    public void A_hostile_guest_cannot_harm_the_worlds_of_others()
    {
        var host = new Companion(room, saves: saves);
        var code = host.Host();
        var friend = new Companion(room);
        friend.Visit(code);
        Fill(host);
        room.Step(100);

        var rooms = host.Game.Engine.Rooms;
        var enemy = Enter(room, code);
        room.Step(5);
        Assert.Equal(3, rooms.Players.Count);
        for (var i = 0; i < 1000; i++)
            Raise(NetworkEventCodes.SpawnLoot, new object[] { LootType.Mob1, host.Position, Quaternion.Identity, 1f, 0L });
        var ground = host.Game.Bean<IWorldInventoryManager>();
        Assert.InRange(host.Game.In(() => ground.GetLootsWithin(50).Count), 1, 200);
        var records = rooms.CurrentRoom!.Properties
            .Where(pair => pair.Value is not null)
            .DistinctBy(pair => (pair.Value!.GetType(), PrefixOf(pair)))
            .ToArray();
        foreach (var (key, record) in records)
            foreach (var ruined in CorruptValues.Of(record!))
            {
                // Sends the record as a new one, in place of the host's record, and as a request for either.
                Write(key, ruined);
                if (record is IHaveId<string> held)
                {
                    Ask(PrefixOf(new(key, record)), [record], [ruined]);
                    var id = $"{77_000_000 + sent}";
                    if (((IHaveId<string>)ruined).GetId() == held.GetId())
                        ((IHaveId<string>)ruined).SetId(id);
                    Write(PrefixOf(new(key, record)) + id, ruined);
                    Ask(PrefixOf(new(key, record)), [], [ruined]);
                }
            }
        var lastQuest = QuestLine.All[^1].Tag;
        Write(RoomPropPrefix.Quest + lastQuest, new Quest(lastQuest) { completed = true });
        foreach (var (key, value) in rooms.LocalPlayer.Properties)
            foreach (var ruined in CorruptValues.Values(value!.GetType())
                .Concat(value.GetType().IsDefined(typeof(NetworkTypeAttribute)) ? CorruptValues.Of(value) : []))
                Write(key, ruined, actor: rooms.Players.Keys.Max());
        const byte Unknown = 12;
        foreach (var number in typeof(NetworkEventCodes).GetFields().Select(field => (byte)field.GetRawConstantValue()!).Append(Unknown))
            foreach (var content in Contents())
                Raise(number, content);
        foreach (var thing in host.Game.Engine.Scenes.Active.Roots.SelectMany(root => root.AllBelow<NetworkObject>()).ToArray())
            foreach (var method in thing.SceneObject.Components.SelectMany(component => Methods(component.GetType())).ToArray())
                foreach (var arguments in Arguments(method))
                    Say(ToServer.Call, wire =>
                    {
                        wire.Long(thing.Id);
                        wire.Byte((byte)Audience.Others);
                        wire.Bool(false);
                        wire.Text(method.Name);
                        rooms.Values.Write(wire, arguments);
                    });
        foreach (var template in host.Game.Engine.Templates.All)
            Say(ToServer.Spawn, wire =>
            {
                wire.Long(((long)rooms.Players.Keys.Max() << 32) | (uint)++sent);
                wire.Text(template.Path);
                wire.Vector(host.Position);
                wire.Rotation(Quaternion.Identity);
                rooms.Values.Write(wire, Array.Empty<object>());
            });
        Assert.Null(enemy.Ended);
        enemy.Dispose();
        room.Step(300);

        Assert.All([host, friend], one =>
            Faults.None(one.Game.TakeErrors().Where(text => !refusals.Any(text.Contains)).Distinct()));
        Assert.All([host, friend], one => Assert.False(one.Game.In(() => one.Game.Bean<IQuestManager>().IsCompleted(lastQuest))));
        Assert.Equal(2, rooms.Players.Count);
        host.Game.In(host.Game.Bean<IPreferenceManager>().EmergencySave);
        room.Lose(host.Game);
        var again = new Companion(room, saves: saves);
        Assert.Equal(code, again.Host());
        room.Step(100);
        again.Leave();
        again.Click("PLAY ALONE");
        again.Arrive();

        void Write(string key, object? value, int actor = 0) => Say(ToServer.SetProperties, wire =>
        {
            wire.Int(actor);
            wire.Int(1);
            wire.Bool(false);
            wire.Count(1);
            wire.Text(key);
            wire.BlockOrNone(rooms.Values.Encode(value));
        });

        void Ask(string collection, object[] expected, object[] requested)
        {
            var type = requested[0].GetType();
            Raise(NetworkEventCodes.RoomPropertiesSync, new object?[]
            {
                collection, true, Guid.NewGuid().ToString(), ArrayOf(type, expected), ArrayOf(type, requested), Array.Empty<string>(), true,
            });
        }

        void Raise(byte code, object? content) => Say(ToServer.Event, wire =>
        {
            wire.Byte(code);
            wire.Byte((byte)Audience.All);
            wire.Byte((byte)Cache.None);
            rooms.Values.Write(wire, content);
        });

        void Say(ToServer kind, Action<WireWriter> write)
        {
            Intruder.Say(enemy, kind, write);
            if (++sent % 20 == 0)
                room.Step();
        }
    }

    /// <summary>Adds one of everything that players share.</summary>
    private static void Fill(Companion host)
    {
        var game = host.Game;
        var here = host.Position;
        game.In(() =>
        {
            var buildings = game.Bean<IBuildingManager>();
            buildings.SetFreeBuild(true);
            foreach (var (building, at) in new[] { (BuildingType.BoundaryPost, 8), (BuildingType.Bonfire, 4), (BuildingType.Chest, -4) })
                buildings.BuildOnWorldPoint(
                    building, here + new Vector3(at, 0, 6), Quaternion.Identity, grounded: true, moved: false, null);
            game.Bean<IWorldInventoryManager>().AddToTerrain(ResourceType.Stone, 3);
            game.Bean<IMapManager>().AddSyncMark(new MapMark(here, MarkType.Food));
            game.Bean<IInventoryManager>().AddToInventory(ResourceType.Log, 3, default);
            game.Bean<IInventoryManager>().DropTomb();
            game.Bean<IMobManager>().SpawnMobManually(MobType.Hare, here + new Vector3(9, 0, 0), Quaternion.Identity);
            game.Bean<INPCManager>().SpawnNPC(
                SpecialistNPCType.Cook, here + new Vector3(0, 0, 5), Quaternion.Identity, 5, NPCWorldLayer.YavOnly, 0, null,
                saveState: true, forced: true);
            game.Bean<IPetsManager>().SpawnPet(PetType.Dog1, saveState: true);
            game.Bean<IBossManager>().SpawnWorldBoss(BossName.Vizuv, here + new Vector3(40, 0, 40));
        });
    }

    private static string PrefixOf(KeyValuePair<string, object?> pair) =>
        pair.Value is IHaveId<string> held && pair.Key.EndsWith(held.GetId(), StringComparison.Ordinal)
            ? pair.Key[..^held.GetId().Length]
            : pair.Key;

    private static Array ArrayOf(Type type, object[] items)
    {
        var array = Array.CreateInstance(type, items.Length);
        items.CopyTo(array, 0);
        return array;
    }

    /// <summary>Returns lists of each kind of value, in all lengths that an event of the game has.</summary>
    private static IEnumerable<object?> Contents()
    {
        Type[] types = [typeof(string), typeof(int), typeof(float), typeof(Vector3), typeof(Guid), typeof(bool)];
        foreach (var value in types.SelectMany(CorruptValues.Values))
        {
            yield return value;
            for (var length = 1; length <= 5; length++)
                yield return Enumerable.Repeat(value, length).ToArray();
        }
        foreach (var text in CorruptValues.Values(typeof(string)).OfType<string>())
            yield return new[] { text, text };
        // What the sources of loot, the beds and the villagers expect, with one value replaced.
        foreach (var good in new object[][]
        {
            [LootType.Mob1, Vector3.Zero, Quaternion.Identity, 1f, 0L], ["", Guid.Empty, true], [5, SpecialistNPCType.Cook, 2],
        })
            for (var at = 0; at < good.Length; at++)
                foreach (var value in CorruptValues.Values(good[at].GetType()))
                    yield return good.Select((held, i) => i == at ? value : held).ToArray();
        var spawn = new NPCSpawnData { guid = 6, npcName = SpecialistNPCType.Hunter, rotation = Quaternion.Identity };
        foreach (var asked in CorruptValues.Of(spawn))
            yield return asked;
    }

    private static IEnumerable<MethodInfo> Methods(Type type)
    {
        for (var at = type; at is not null && at != typeof(Component); at = at.BaseType)
            foreach (var method in at.GetMethods(
                BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                if (method.GetCustomAttribute<RemoteCallAttribute>() is not null)
                    yield return method;
    }

    private static IEnumerable<object?[]> Arguments(MethodInfo method)
    {
        Type[] types = [.. method.GetParameters().Select(parameter => parameter.ParameterType).Where(type => type != typeof(CallInfo))];
        yield return [];
        for (var round = 0; round < 8; round++)
            yield return [.. types.Select(type => type.IsDefined(typeof(NetworkTypeAttribute))
                ? CorruptValues.Of(Activator.CreateInstance(type)!)
                    .ElementAt(round * 3 % CorruptValues.Of(Activator.CreateInstance(type)!).Count())
                : CorruptValues.Values(type).ElementAt(round % CorruptValues.Values(type).Count()))];
    }
}
