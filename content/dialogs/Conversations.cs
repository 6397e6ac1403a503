using Drelan.Kesh.Mission.Dialogs;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Dialogs;

/// <summary>
/// All dialogs. A line is a phrase with its answers: "Village*2: accept Much" are two phrases, one after the other, and two
/// answers. The answer "accept" ends the talk and does what it was about, "leave" only ends it, and any other word names the
/// phrase that follows. "Vizuv@WaitForInformation" can only be answered once the main story has reached that state. "?4" picks one
/// of four phrases at random; after "+" the speaker may add how long he needs. The words are in the texts, under the names of the
/// dialog and the phrase, and "A1" for the first answer. If there is the same key with "_VICTORY" at its end, players who have
/// beaten Vizuv read that text instead.
/// </summary>
public static class Conversations
{
    /// <summary>The dialogs of Veles and Vizuv with players who have beaten Vizuv.</summary>
    internal const string VelesVizuvBeaten = "Dialogs/NPC/Veles/VizuvBeaten", VizuvBeaten = "Dialogs/NPC/Vizuv/Beaten";

    public static IReadOnlyList<DialogObject> All { get; } =
    [
        Talk(DialogName.Nevermind, "", """
            Start?4: leave
            """),
        Talk(DialogName.Intro, "", """
            Start*2: Who Sleep
            Who: leave
            Sleep: leave
            """),
        Talk(DialogName.CookIntro, SpecialistNPCType.Cook, """
            Start: Village Pond leave
            Pond: Village leave
            Village: accept leave
            """),
        Invite(DialogName.CookIntro, SpecialistNPCType.Cook, "DIALOG_COOK_HI", "A1"),
        Talk(DialogName.CookIntroFailed, SpecialistNPCType.Cook, """
            Start*2: leave Safe
            Safe: leave
            """),
        Talk(DialogName.CookWelcomeToVillage, SpecialistNPCType.Cook, """
            Start: Oven leave
            Oven: accept leave
            """),
        Talk(DialogName.CookWelcomeToVillageFailed, SpecialistNPCType.Cook, """
            Start*2: leave
            """),
        Talk(DialogName.CookUpgrade, SpecialistNPCType.Cook, """
            Start: accept More leave
            More: accept leave
            """),
        Talk(DialogName.CookUpgradeFailed, SpecialistNPCType.Cook, """
            Start: leave leave
            """),
        Talk(DialogName.WoodmanIntro, SpecialistNPCType.Woodman, """
            Start*2: Village Trees leave
            Trees: Say Village
            Say: Village leave
            Village*2: accept Much
            Much: accept leave
            """),
        Invite(DialogName.WoodmanIntro, SpecialistNPCType.Woodman, "DIALOG_FORESTER_HI", "A1"),
        Talk(DialogName.WoodmanIntroFailed, SpecialistNPCType.Woodman, """
            Start*2: Simple leave
            Simple: leave
            """),
        Talk(DialogName.WoodmanWelcomeToVillage, SpecialistNPCType.Woodman, """
            Start*2: Chair leave
            Chair*2: accept leave
            """),
        Talk(DialogName.WoodmanWelcomeToVillageFailed, SpecialistNPCType.Woodman, """
            Start*2: leave
            """),
        Talk(DialogName.WoodmanUpgrade, SpecialistNPCType.Woodman, """
            Start: accept More leave
            More: accept leave
            """),
        Talk(DialogName.WoodmanUpgradeFailed, SpecialistNPCType.Woodman, """
            Start: leave leave
            """),
        Talk(DialogName.HunterIntro, SpecialistNPCType.Hunter, """
            Start: Hare Village leave
            Hare: Village leave
            Village: accept leave
            """),
        Invite(DialogName.HunterIntro, SpecialistNPCType.Hunter, "DIALOG_HUNTER_HI", "A2"),
        Talk(DialogName.HunterIntroFailed, SpecialistNPCType.Hunter, """
            Start*2: leave
            """),
        Talk(DialogName.HunterWelcomeToVillage, SpecialistNPCType.Hunter, """
            Start: Prince Bench leave
            Prince: Bench leave
            Bench: accept leave
            """),
        Talk(DialogName.HunterWelcomeToVillageFailed, SpecialistNPCType.Hunter, """
            Start*2: leave
            """),
        Talk(DialogName.HunterUpgrade, SpecialistNPCType.Hunter, """
            Start: accept Duck leave
            Duck: accept leave
            """),
        Talk(DialogName.HunterUpgradeFailed, SpecialistNPCType.Hunter, """
            Start: leave leave
            """),
        Talk(DialogName.VelesIntro, NPCName.Veles, """
            Start: Dead Who
            Dead: Why
            Who: Why
            Why*2: Pond leave
            Pond: leave
            """),
        Talk(DialogName.VelesMain, NPCName.Veles, """
            Start+: Fall Road leave
            Fall: Road leave
            Road: accept leave
            """),
        Talk(DialogName.VelesQuestVizuv, NPCName.VelesTable, """
            Start: Smoke Tea leave
            Tea: Smoke
            Smoke: Imps
            Imps: accept Self leave
            Self: accept leave
            """),
        Talk(DialogName.VelesQuestVizuvRepeat, NPCName.VelesTable, """
            Start: Where Vizuv@WaitForInformation leave
            Where: leave
            Vizuv*2: leave
            """),
        Talk(VelesVizuvBeaten, NPCName.VelesTable, """
            Start: Vizuv Tea leave
            Vizuv: Tea
            Tea: leave
            """),
        Talk(DialogName.VelesQuestChairVizuvRepeat, NPCName.VizuvChair, """
            Start: Water Fight leave
            Water: Fight leave
            Fight: leave
            """),
        Talk(DialogName.VizuvIntro, NPCName.VizuvChair, """
            Start: Dying Chair leave
            Chair: Dying
            Dying: Mirror Mirror@WaitForInformation leave
            Mirror: Threat leave
            Threat: accept leave
            """),
        Talk(VizuvBeaten, NPCName.VizuvChair, """
            Start: Ducks Again leave
            Ducks: leave
            Again: leave
            """),
        Talk(DialogName.VizuvNav, NPCName.Vizuv, """
            Start: Small Tell leave
            Tell: Small leave
            Small: Clear leave
            Clear*2: leave
            """),
        Talk(DialogName.ImpGreenQuestVizuv, NPCName.ImpGreen, """
            Start: Who Brew leave
            Brew: Who
            Who: Why Where
            Why: Where
            Where: accept accept Who
            """),
        Talk(DialogName.ImpGreenQuestVizuvRepeat, NPCName.ImpGreen, """
            Start: Where Beat leave
            Where: leave
            Beat: leave
            """),
        Talk(DialogName.VendorIntro, NPCName.Vendor, """
            Start+: Sell News leave
            Sell: Gems leave
            Gems: accept leave
            News: Pond Sell
            Pond: leave Sell
            """),
    ];

    /// <summary>Returns the tag of the dialog with a villager who has left his camp and lost his village.</summary>
    internal static string Again(string intro) => $"{intro}Again";

    /// <param name="intro">The dialog in the villager's camp, which has the same answers.</param>
    /// <param name="invitation">The answer that invites him.</param>
    private static DialogObject Invite(string intro, string speaker, string greeting, string invitation) => new(Again(intro), speaker, new()
    {
        Phrases = [new(greeting)],
        Answers = [new($"{intro}/Start/{invitation}"), new($"{intro}/Start/A3", CloseWithoutCallback: true)],
    });

    private static DialogObject Talk(string name, string speaker, string scene)
    {
        var lines = scene.Split('\n', StringSplitOptions.RemoveEmptyEntries).Select(line => new SceneLine(name, line)).ToArray();
        var nodes = lines.ToDictionary(line => line.Name, line => line.Node);
        foreach (var line in lines)
            line.Node.Answers = [.. line.Answers.Select((answer, i) => new Answer($"{name}/{line.Name}/A{i + 1}",
                answer.Target is "accept" or "leave" ? null : nodes[answer.Target], CloseWithoutCallback: answer.Target != "accept")
            {
                MainQuestState = answer.MainQuestState,
            })];
        return new(name, speaker, lines[0].Node);
    }
}
