using System.Text.Json.Nodes;
using Drelan.Kesh.Global.CryptographyManager;
using Drelan.Kesh.Global.Preferences;

namespace Drelan.Kesh.Tests.Play;

/// <summary>A friend's game, an older version or a bad disk can leave anything in a save. The world must still open.</summary>
public sealed class RuinedSaveTests : IDisposable
{
    private readonly string saves = Directory.CreateTempSubdirectory("kesh-ruined-").FullName;

    public void Dispose() => Directory.Delete(saves, recursive: true);

    [Theory]
    [InlineData("gone")]
    [InlineData("-1")]
    [InlineData("null")]
    public void A_world_opens_even_if_all_its_records_are_damaged(string values)
    {
        using (var player = new SoloPlayer(new() { SaveFolder = saves }))
        {
            player.PlayAlone();
            player.Game.Step(100);
            player.Game.In(player.Game.Bean<IPreferenceManager>().EmergencySave);
        }
        using (var game = TestGame.WithBeans(beans => beans.With<CryptographyManager>(), options: new() { SaveFolder = saves }))
        {
            var (store, cipher) = (game.Engine.Module<SaveStore>(), game.Bean<ICryptographyManager>());
            foreach (var key in store.Keys.Where(key => key.Length > 0).ToArray())
                if (JsonNode.Parse(cipher.Decrypt(store.GetText(key))) is JsonObject record)
                {
                    Ruin(record, values);
                    store.SetTexts([new(key, cipher.Encrypt(record.ToJsonString()))]);
                }
        }
        using (var player = new SoloPlayer(new() { SaveFolder = saves }))
            player.PlayAlone();
    }

    [Fact]
    public void A_player_reads_in_the_menu_and_when_he_leaves_his_world_that_his_game_cannot_be_saved()
    {
        using (var player = new SoloPlayer(new() { SaveFolder = saves }))
            player.PlayAlone();
        var lockFile = Path.Combine(saves, "lock");
        File.Delete(lockFile);
        Directory.CreateDirectory(lockFile);
        using (var player = new SoloPlayer(new() { SaveFolder = saves }))
        {
            player.Until(() => player.Words().Any(words => words.Contains("can't be saved")), "The warning in the menu");
            player.Click("OK");
            player.PlayAlone();
            player.Tap(Key.Escape);
            player.Click("LEAVE GAME");
            player.Step(20);
            Assert.DoesNotContain(player.Words(), words => words.Contains("Everything is kept"));
            player.Click("Leave the world");
            player.Until(() => player.IsIn("MenuScene"), "The menu opens");
        }
    }

    /// <summary>If this fails, a change has renamed a key: undo it, or players lose what they have saved under it.</summary>
    [Fact]
    public void Everything_is_still_saved_under_the_same_keys()
    {
        using var player = new SoloPlayer(new() { SaveFolder = saves });
        player.PlayAlone();
        player.Game.Step(100);
        player.Game.In(player.Game.Bean<IPreferenceManager>().EmergencySave);
        Assert.Empty("""
            -claim-rewarded-quest-done BuildingsSchemesState BuildingsState CameraSensitivity CraftState CurrenciesState
            CutSceneCompleted DefaultItemsGot EffectsState FatigueState FirstCustomizationComplete FirstGameKey FirstGameStart
            FirstStartCustomization FirstStartPlayerState FoodState GameTutorialIsPassed InventoryState LastClientGameId LastGameType
            LastGamesList LastMasterGameId LocalizationCurrentLanguage MainQuestStateKey MasterVolume MusicVolume NPCsState Nickname
            NotRefreshableSourcesState PaidTombs PetsState PlayerState QualityPreference QualitySettingsIndexKey SocialAnims Visits
            WarmnessState WorkbenchQueueState WorldHour boxes-items-pref boxes-pref cloud-boxes-cloud cloud-boxes-items-cloud
            cloud-buildings-cloud cloud-fogofwar-cloud cloud-help-quests cloud-mapmark-cloud cloud-picketUpTrash
            cloud-trash-object-cloud cloud-trees cloud-workbenches-cloud cloud-world-inventory fogofwar-pref help-quests local-const-id
            map-player-color mapmark-pref my-quest-progress new-schemes rewarded-quest-done snpcsNPC/Veles snpcsNPC/Vizuv
            trash-object-pref unanswered-hand-overs world-inventory
            """.Split(default(char[]), StringSplitOptions.RemoveEmptyEntries).Except(player.Game.Engine.Module<SaveStore>().Keys));
    }

    /// <summary>Changes the values of records, but not their types.</summary>
    private static void Ruin(JsonObject record, string values)
    {
        foreach (var (name, value) in record.ToArray())
            if (value is JsonObject inner)
                Ruin(inner, values);
            else if (name is ['$', ..])
                continue;
            else if (values == "gone")
                record.Remove(name);
            else if (values == "null")
                record[name] = null;
            else if (value is JsonValue number && number.TryGetValue<double>(out _))
                record[name] = -1;
    }
}
