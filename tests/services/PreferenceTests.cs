using Drelan.Kesh.Global.CryptographyManager;
using Drelan.Kesh.Global.JSON;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Mission.CommonGameUI.Announcements;
using NSubstitute;

namespace Drelan.Kesh.Tests.Services;

public sealed class PreferenceTests : IDisposable
{
    /// <summary>Each saved record or enum with the names of its members.</summary>
    private const string SavedNames = """
        Global.GameStart.GameStartType None Offline Master Client Disconnect
        Global.Localization.LanguageType En Bn Es It Zh Ko Ms De Nl Pt Ru Tr Fr Ur Ja None
        Global.Performance.GraphicsQualityConfig Index GraphicsType TitleKey FarClipPlane ScreenSizeScale Grass Fps LodBias
            MinimumDeviceMemory HQVisual FarCustomLod AllowBloom
        Global.Performance.GraphicsType Custom Low Medium High Ultra Standalone
        Mission.Box.BoxInstance id buildingName title ownerId type markId createTime visible deleted level position rotation
            size savedWeapons currentWeaponIndex
        Mission.Box.BoxType None Chest Tomb NPCBoxCook NPCBoxWoodman NPCBoxHunter Loot
        Mission.Building.BuildingInstance state linkedBuildingGuid owner
        Mission.Building.BuildingState guid buildingName position rotation grounded moved level surveyed
        Mission.Craft.CraftState craftSchemes culinaryRecipes
        Mission.Craft.WorkbenchCraftItem schemeName amount craftTime completed currCombustionTime fullCombustionTime
            isCulinaryRecipe isBoosted completionTime
        Mission.Craft.WorkbenchInstance guid buildingName isCookingPlace isCookOven craftTimeLeft craftQueue position rotation
            craftCancelled interactingPlayers
        Mission.Currencies.CurrenciesState currenciesAmount newGame
        Mission.Currencies.CurrencyType Gems
        Mission.Effects.EffectSaveableData currLength appliedByItem
        Mission.Effects.EffectsState timedEffects staticEffects
        Mission.Effects.FatigueState playerFatigueLevel currRestedBuff
        Mission.Effects.FoodState maxFoodEffectsCount
        Mission.Effects.WarmnessState playerWarmLevel
        Mission.Inventory.InventoryItem id itemId stackSize equipped boxId slot
        Mission.Inventory.InventoryState id playerId size items equippedItems savedWeapons currentWeapon
        Mission.Inventory.LootItem id itemName count position rotation time itemInfo
        Mission.Map.FogOfWarSync id
        Mission.Map.MapMark id worldX worldZ markType playerGuid trackedByPlayers buildingName tombId taskUnit title
            npcDirection
        Mission.Map.MapPlayerColor id markType
        Mission.Map.MarkType None Location Mission Resources Unknown Food Forest Player1 Player2 Player3 Player4 NPC Tomb
            Building StartPoint
        Mission.PlayerManager.CustomizationState UnlockedCustomizations Customizations SkinColor HairColor FaceVegetationColor
        Mission.PlayerManager.ModelSubmeshSlot Hat Body Hands Thigh Knees Shins1 Shins2 Feet Forearm1 Forearm2 Hair Glasses
            FaceVegetation Skin
        Mission.PlayerManager.PlayerState Position UsedBedsHistory Rotation HealthPercent StaminaPercent CustomizationState
        Mission.Quest.Quest questInfoId completed progress
        Mission.Quest.TaskProgress name have need
        Mission.Quest.TaskUnit Name Value
        Mission.RoomPropertiesManager.HandOver id world wanted given givenGems
        Mission.Sources.NotRefreshableSourceState blocksCount
        Mission.Sources.NotRefreshableSourcesState notRefreshableSources lastChangeActor
        Mission.Trash.TrashObjectData type hash enabled trashObjectInfoName xCoord zCoord
        Mission.Trash.TrashType None Plantain Grasshopper Stone Wood WildOnion Dandelions Speedwell CedarCone Amanita
            MushroomWhite FlowerSiberian FlowerZharok Crayfish Fish Flint ForgetMeNot Loosestrife Boletus Log
        Mission.TreesManager.TileCoordData x z
        Mission.TreesManager.TreeSaveData Hash Coord Enabled TreeTypeId IsFull
        """;

    private readonly string folder = Directory.CreateTempSubdirectory("kesh-preferences-").FullName;

    public sealed class Bag
    {
        public List<string> Items = [];
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Saved_values_keep_their_types_after_a_restart()
    {
        using (var game = Start())
        {
            var store = game.Bean<IPreferenceManager>();
            Assert.Equal(5, store.LoadValue("number", 5));
            store.SaveValue("flag", true);
            store.SaveValue("bag", new Bag { Items = { "axe" } });
            game.Bean<ICloudPreferenceManager>().SaveValue("world", 0.5f);
            Assert.Equal(0, store.LoadValue("flag", 0));
        }
        using (var game = Start())
        {
            var store = game.Bean<IPreferenceManager>();
            Assert.Equal(5, store.LoadValue("number", 0));
            Assert.Equal(1f, store.LoadValue("number", 1f));
            Assert.True(store.LoadValue("flag", false));
            Assert.Equal(["axe"], store.LoadValue<Bag>("bag", new()).Items);
            Assert.Same(store.LoadValue<Bag>("bag", new()), store.LoadValue<Bag?>("bag", null));
            Assert.Equal(0.5f, store.LoadValue("cloud-world", 0f));
        }
    }

    [Fact]
    public void A_record_that_changes_during_its_write_is_written_again()
    {
        var bag = new Bag();
        using (var game = Start())
        {
            for (var i = 0; i < 20; i++)
            {
                bag.Items.Add($"item {i}");
                game.Bean<IPreferenceManager>().SaveValue("bag", bag);
                // Long enough for a write to begin, while the record goes on changing.
                game.Step(frames: 100, seconds: 0.33);
                bag.Items.Add($"late item {i}");
            }
            game.Bean<IPreferenceManager>().EmergencySave();
            bag.Items.Add("never saved");
            game.Bean<IPreferenceManager>().SaveValue("last", 1);
        }
        using (var game = Start())
        {
            var saved = game.Bean<IPreferenceManager>().LoadValue<Bag>("bag", new()).Items;
            Assert.Equal(bag.Items.Take(saved.Count), saved);
            // On a slow disk, the last write may begin so late that it includes the last late item.
            Assert.InRange(saved.Count, bag.Items.Count - 2, bag.Items.Count - 1);
        }
    }

    [Fact]
    public void Values_saved_while_the_game_quits_are_kept()
    {
        using (var game = Start())
            game.Engine.Quitting += () => game.Bean<IPreferenceManager>().SaveValue("late", 1);
        using (var game = Start())
            Assert.Equal(1, game.Bean<IPreferenceManager>().LoadValue("late", 0));
    }

    [Theory]
    [InlineData("%.text", false)]
    [InlineData("b.text", false)]
    [InlineData("b.text", true)]
    public void A_damaged_file_is_set_aside_without_affecting_others(string damaged, bool isDisk)
    {
        using (var game = Start())
            foreach (var key in "abc")
                game.Bean<IPreferenceManager>().SaveValue($"{key}", 1);
        File.WriteAllText(Path.Combine(folder, damaged), "no longer a save");
        if (isDisk && OperatingSystem.IsLinux())
        {
            // Reading this link gives the same error as a bad disk.
            File.Delete(Path.Combine(folder, damaged));
            File.CreateSymbolicLink(Path.Combine(folder, damaged), "/proc/self/mem");
        }
        using (var game = Start())
        {
            var isList = damaged[0] == '%';
            Assert.Equal([1, isList ? 1 : 0, 1], "abc".Select(key => game.Bean<IPreferenceManager>().LoadValue($"{key}", 0)));
            Assert.True(File.Exists(Path.Combine(folder, damaged + ".damaged")));
        }
        using (var game = Start())
            Assert.Equal(1, game.Bean<IPreferenceManager>().LoadValue("c", 0));
    }

    /// <summary>The game goes on with what it can read, but changes nothing on the disk.</summary>
    [Theory]
    [InlineData("b.text", 1)]
    [InlineData("cipher-key.secret", 0)]
    public void All_saves_stay_as_they_are_while_one_is_blocked(string blocked, int others)
    {
        if (!OperatingSystem.IsLinux())
            return;
        using (var game = Start())
            foreach (var key in "abc")
                game.Bean<IPreferenceManager>().SaveValue($"{key}", 1);
        var (file, kept) = (Path.Combine(folder, blocked), Path.Combine(folder, "kept"));
        File.Move(file, kept);
        // Not even an administrator may read this file.
        File.CreateSymbolicLink(file, "/proc/sys/vm/compact_memory");
        using (var game = Start())
        {
            var store = game.Bean<IPreferenceManager>();
            Assert.Equal([others, 0, others], "abc".Select(key => store.LoadValue($"{key}", 0)));
            store.SaveValue("c", 2);
            store.EmergencySave();
            Assert.False(game.Engine.Module<SaveStore>().KeepsSaves);
            game.Step(2);
            game.Bean<IAnnouncementsManager>().ReceivedWithAnyArgs(1).TellInTurn(default!);
        }
        File.Move(kept, file, overwrite: true);
        using (var game = Start())
            Assert.Equal([1, 1, 1], "abc".Select(key => game.Bean<IPreferenceManager>().LoadValue($"{key}", 0)));
    }

    [Fact]
    public void A_damaged_save_that_cannot_be_set_aside_is_not_replaced()
    {
        // The name of the file has no room for a longer ending.
        var key = new string('b', 246);
        using (var game = Start())
            game.Bean<IPreferenceManager>().SaveValue(key, 1);
        File.WriteAllText(Path.Combine(folder, $"{key}.text"), "no longer a save");
        using (var game = Start())
            Assert.Equal(0, game.Bean<IPreferenceManager>().LoadValue(key, 0));
        Assert.Equal("no longer a save", File.ReadAllText(Path.Combine(folder, $"{key}.text")));
    }

    [Fact]
    public void A_record_of_an_unknown_type_is_set_aside()
    {
        using (var game = Start())
        {
            game.Bean<IPreferenceManager>().SaveValue("bag", new Bag { Items = { "axe" } });
            game.Bean<IPreferenceManager>().SaveValue<Bag?>("none", null);
            game.Bean<IPreferenceManager>().EmergencySave();
            var (store, cipher) = (game.Engine.Module<SaveStore>(), game.Bean<ICryptographyManager>());
            store.SetTexts([new("bag", cipher.Encrypt(cipher.Decrypt(store.GetText("bag")).Replace(nameof(Bag), "Sack")))]);
        }
        using (var game = Start())
            Assert.Empty(game.Bean<IPreferenceManager>().LoadValue<Bag>("bag", new()).Items);
        Assert.Equal(["bag.text.damaged"], Directory.GetFiles(folder, "*.damaged").Select(Path.GetFileName));
    }

    /// <summary>These names are in every save. What gets another name is lost to all players who have saved it.</summary>
    [Fact]
    public void Saved_records_and_their_members_keep_their_names()
    {
        var type = default(Type);
        foreach (var name in SavedNames.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries))
            if (name.Contains('.'))
                Assert.True((type = TypeNames.Find($"Drelan.Kesh.{name}")) is not null, $"There is no {name}.");
            else
                Assert.True(type!.GetMember(name).Length > 0, $"{type} has no {name}.");
    }

    [Fact]
    public void A_table_is_saved_record_by_record_and_loaded_as_a_whole()
    {
        using (var game = Start())
        {
            var store = game.Bean<IPreferenceManager>();
            var table = new SavedTable<Bag>(bag => bag.Items.Contains("clock"));
            foreach (var id in new[] { "a", "b", "c", "$type" })
                table.Put(id, new() { Items = { id } });
            store.SaveValue("table", table);
            store.EmergencySave();
            var clock = new Bag { Items = { "clock" } };
            table.Put("a", null);
            table.Put("b", clock);
            store.SaveValue("table", table);
            store.EmergencySave();
            clock.Items.Add("ticks");
            store.SaveValue("copy", table);
            Assert.Equal(["b", "c"], store.LoadValue("table", new Dictionary<string, Bag>()).Keys.Order());
        }
        using (var game = Start())
        {
            var store = game.Bean<IPreferenceManager>();
            Assert.Equal(["c: c", "b: clock,ticks"], store.LoadValue("copy", new Dictionary<string, Bag>())
                .Select(pair => $"{pair.Key}: {string.Join(',', pair.Value.Items)}").OrderDescending());
            Assert.Equal(["clock"], store.LoadValue("table", new Dictionary<string, Bag>())["b"].Items);
        }
    }

    [Fact]
    public void A_record_that_changes_by_itself_is_saved_every_half_minute()
    {
        using (var game = Start())
        {
            var (store, table, clock) = (game.Bean<IPreferenceManager>(), new SavedTable<Bag>(_ => true), new Bag());
            table.Put("clock", clock);
            store.SaveValue("table", table);
            store.EmergencySave();
            clock.Items.Add("ticks");
            game.Step(frames: 100, seconds: 0.33);
        }
        using (var game = Start())
            Assert.Single(game.Bean<IPreferenceManager>().LoadValue("table", new Dictionary<string, Bag>())["clock"].Items);
    }

    [Fact]
    public void Values_that_other_saves_depend_on_are_written_at_once()
    {
        using var game = Start();
        game.Step();
        var store = game.Bean<IPreferenceManager>();
        store.SaveValue("log", 1);
        store.SaveSoon();
        game.Step();
        Assert.True(SpinWait.SpinUntil(() => File.Exists(Path.Combine(folder, "log.text")), TimeSpan.FromSeconds(10)));
        // All others follow within half a minute.
        store.SaveValue("step", 1);
        game.Step(frames: 100, seconds: 0.33);
        Assert.True(SpinWait.SpinUntil(() => File.Exists(Path.Combine(folder, "step.text")), TimeSpan.FromSeconds(10)));
    }

    [Fact]
    public void Callbacks_that_wait_for_a_save_run_after_it_and_in_order()
    {
        using var game = Start();
        game.Step();
        var store = game.Bean<IPreferenceManager>();
        var told = new List<string>();
        store.SaveValue("gift", 1);
        store.SaveSoon();
        store.WhenSaved(() => told.Add($"written: {File.Exists(Path.Combine(folder, "gift.text"))}"));
        store.WhenSaved(() => told.Add("second"));
        Assert.Empty(told);
        Assert.True(SpinWait.SpinUntil(() =>
        {
            game.Step();
            return told.Count == 2;
        }, TimeSpan.FromSeconds(20)));
        store.WhenSaved(() => told.Add("at once"));
        Assert.Equal(["written: True", "second", "at once"], told);
    }

    [Fact]
    public void Unchanged_values_are_not_written_again()
    {
        using var game = Start();
        var store = game.Bean<IPreferenceManager>();
        store.SaveValue("same", 1);
        store.EmergencySave();
        var file = Path.Combine(folder, "same.text");
        File.Delete(file);
        store.SaveValue("same", 1);
        store.EmergencySave();
        Assert.False(File.Exists(file));
        store.SaveValue("same", 2);
        store.EmergencySave();
        Assert.True(File.Exists(file));
    }

    [Fact]
    public void Encrypted_text_is_unreadable_and_can_be_decrypted()
    {
        using var game = Start();
        var cipher = game.Bean<ICryptographyManager>();
        foreach (var text in new[] { "", "a", "Żółć, ключ and 鍵", new string('x', 200_000) + "end" })
        {
            Assert.Equal(text, cipher.Decrypt(cipher.Encrypt(text)));
            Assert.Equal(cipher.Encrypt(text), cipher.Encrypt(text));
        }
        Assert.NotEqual("a", cipher.Encrypt("a"));
        Assert.ThrowsAny<Exception>(() => cipher.Decrypt("no Base64"));
    }

    private TestGame Start() => TestGame.WithBeans(
        beans => beans.With<PreferenceManager>().With<CloudPreferenceManager>().With<SerializationKeyBuilder>().With<JSONSerializer>()
            .With<CryptographyManager>().With<SaveWarning>(),
        options: new() { SaveFolder = folder });
}
