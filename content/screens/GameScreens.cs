using Drelan.Kesh.Content.Sounds;
using Drelan.Kesh.Content.Tutorial;
using Drelan.Kesh.Global.Mannequin;
using Drelan.Kesh.Mission.Cheats;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.CommonGameUI.Announcements;
using Drelan.Kesh.Mission.Customization;
using Drelan.Kesh.Global.InApps;
using Drelan.Kesh.Mission.Pets;
using Drelan.Kesh.Mission.Quest.Track;
using Drelan.Kesh.Mission.TargetMark;

namespace Drelan.Kesh.Content.Screens;

/// <summary>Adds all screens of the game scene. The scene must have its context before.</summary>
public static class GameScreens
{
    public static SceneBuilder AddTo(SceneBuilder s) => s.Canvas(root =>
    {
        root.With<ProgressSounds>().With<ItemSounds>().With<AnnouncementsManager>(Announce)
            .With<TargetMarkManager>(marks => marks.TargetMarkInfos = Marks(root));
        var hud = new HudParts();
        root.Element("Creatures", place => place.With<MobsHealthBarsManager>(bars =>
                (bars.BarsHolder, bars.HealthBarTemplate) = (place, place.Built.ModelOf<MobHealthBar>(HudTemplates.CreatureBar))))
            .Child("Previews", o => o.With<MannequinManager>())
            .Element("Game", screen => HudScreen.Build(screen, hud))
            .Element("Fall", NightScreens.Fall)
            .Element("Sleep", screen => NightScreens.Sleep(screen, hud))
            .Element("Talk", TalkScreen.Build)
            .Element("Menu", screen => GameMenuScreen.Build(screen, hud))
            // The building screens use the same tabs as the screens for items. The tabs come later, so that they lie above all of
            // these screens.
            .ConstructionViews()
            .BelongingsViews()
            .Element("Journal", JournalScreen.Build)
            .Element("Pets", PetsScreen.Build)
            .Element("Looks", LooksScreen.Build)
            .Element("Shop", ShopScreen.Build)
            .Element("Map", MapScreen.Build)
            .Element("Options", OptionsScreen.Build)
            .Element("Lessons", LessonScreen.Build)
            .Element("Question", QuestionScreen.Build)
            .Element("Effect tip", TipScreens.Effect)
            .Element("Item tip", TipScreens.Item)
            .Element("Reward", RewardScreen.Build)
            .Element("Cut scene", CutSceneScreen.Build)
            .Element("Invitation", InviteScreen.Build)
            .Child("Developer's help", o => o.With<CheatController>(out var cheats)
                .Kept(_ => root.Element("Developer", screen => DeveloperScreen.Build(screen, cheats))))
            .Child("Belongings", belongings => belongings.BelongingsControllers().ConstructionControllers().MapControllers()
                .With<PetsUIController>().With<CustomizationUIController>().With<InAppStoreUIController>().With<InAppStoreManager>());
        var view = root.Built.Find("Game")!.Get<CommonGameView>()!;
        root.Built.Find("Creatures")!.Get<MobsHealthBarsManager>()!.Cards =
            [.. hud.Controls.AllBelow<QuestCardFace>(inactiveToo: true).Select(card => card.Rect()), hud.Story.Rect(),
                hud.MapContainer.Rect()];
        HudToolBar.AddKeys(root, view);
        LessonAgents.AddTo(root.Built, hud);
        return view;
    });

    private static void Announce(AnnouncementsManager announcements)
    {
        var near = announcements.SceneObject;
        announcements.TextAnnouncementTemplate = near.ModelOf<TextAnnouncement>(HudTemplates.Message);
        announcements.DamageAnnouncementTemplate = near.ModelOf<TextAnnouncement>(HudTemplates.Damage);
        announcements.CritDamageAnnouncementTemplate = near.ModelOf<TextAnnouncement>(HudTemplates.CriticalDamage);
        announcements.InventoryAnnouncementTemplate = near.ModelOf<ImageAnnouncement>(HudTemplates.PickedUp);
    }

    private static IReadOnlyList<TargetMarkInfo> Marks(ObjectBuilder root)
    {
        var (plain, withHealth) = (root.Built.ModelOf<TargetMarkObject>(HudTemplates.Mark),
            root.Built.ModelOf<TargetMarkHealthBarObject>(HudTemplates.HealthMark));
        string[] all =
        [
            SelectiveStrings.TargetMarkType.Default, SelectiveStrings.TargetMarkType.Quest, SelectiveStrings.TargetMarkType.CartTarget,
            SelectiveStrings.TargetMarkType.BoatTarget, SelectiveStrings.TargetMarkType.QuestItemTarget,
            SelectiveStrings.TargetMarkType.TeammateTarget, SelectiveStrings.TargetMarkType.BirdTarget,
            SelectiveStrings.TargetMarkType.PlayerMapMark,
        ];
        return
        [
            .. all.Select(type => new TargetMarkInfo(type, plain)),
            new(SelectiveStrings.TargetMarkType.EnemyTarget, root.Built.ModelOf<TargetMarkObject>(HudTemplates.EnemyMark)),
            new(SelectiveStrings.TargetMarkType.HealthBarMark, withHealth),
        ];
    }
}
