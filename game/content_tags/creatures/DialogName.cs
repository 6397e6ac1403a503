namespace Drelan.SelectiveStrings;

/// <summary>Content tags of the conversations.</summary>
public static class DialogName
{
    public const string None = "Dialogs/None";
    public const string Nevermind = "Dialogs/Nevermind";
    public const string Intro = "Dialogs/Intro";
    public const string VizuvIntro = "Dialogs/NPC/Vizuv/Intro";
    public const string VizuvNav = "Dialogs/NPC/Vizuv/Nav";
    public const string CookIntro = "Dialogs/NPC/Cook/Intro";
    public const string CookIntroFailed = "Dialogs/NPC/Cook/IntroFailed";
    public const string CookWelcomeToVillage = "Dialogs/NPC/Cook/WelcomeToVillage";
    public const string CookWelcomeToVillageFailed = "Dialogs/NPC/Cook/WelcomeToVillageFailed";
    public const string CookUpgrade = "Dialogs/NPC/Cook/Upgrade";
    public const string CookUpgradeFailed = "Dialogs/NPC/Cook/UpgradeFailed";
    public const string WoodmanIntro = "Dialogs/NPC/Woodman/Intro";
    public const string WoodmanIntroFailed = "Dialogs/NPC/Woodman/IntroFailed";
    public const string WoodmanWelcomeToVillage = "Dialogs/NPC/Woodman/WelcomeToVillage";
    public const string WoodmanWelcomeToVillageFailed = "Dialogs/NPC/Woodman/WelcomeToVillageFailed";
    public const string WoodmanUpgrade = "Dialogs/NPC/Woodman/Upgrade";
    public const string WoodmanUpgradeFailed = "Dialogs/NPC/Woodman/UpgradeFailed";
    public const string HunterIntro = "Dialogs/NPC/Hunter/Intro";
    public const string HunterIntroFailed = "Dialogs/NPC/Hunter/IntroFailed";
    public const string HunterWelcomeToVillage = "Dialogs/NPC/Hunter/WelcomeToVillage";
    public const string HunterWelcomeToVillageFailed = "Dialogs/NPC/Hunter/WelcomeToVillageFailed";
    public const string HunterUpgrade = "Dialogs/NPC/Hunter/Upgrade";
    public const string HunterUpgradeFailed = "Dialogs/NPC/Hunter/UpgradeFailed";
    public const string VelesIntro = "Dialogs/NPC/Veles/Intro";
    public const string VendorIntro = "Dialogs/NPC/Vendor/Intro";
    public const string VelesMain = "Dialogs/NPC/Veles/Main";
    public const string VelesQuestVizuv = "Dialogs/NPC/Veles/QuestVizuv";
    public const string VelesQuestVizuvRepeat = "Dialogs/NPC/Veles/QuestVizuvRepeat";
    public const string VelesQuestChairVizuvRepeat = "Dialogs/NPC/Veles/QuestChairVizuvRepeat";
    public const string ImpGreenQuestVizuv = "Dialogs/NPC/ImpGreen/QuestVizuv";
    public const string ImpGreenQuestVizuvRepeat = "Dialogs/NPC/ImpGreen/QuestVizuvRepeat";
}
