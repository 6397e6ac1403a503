using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Mission.Quest;
using Drelan.Kesh.Mission.Quest.Track;

namespace Drelan.Kesh.Content.Screens;

/// <summary>The journal: a book with the list of quests on the left page, and the chosen quest on the right.</summary>
internal static class JournalScreen
{
    /// <summary>The most tasks that a quest has.</summary>
    private const int Tasks = 5;

    public static void Build(ObjectBuilder screen)
    {
        screen.With<QuestUIController>().With<QuestView>(out var view).Inactive();
        var parts = view.Parts = new() { Slot = QuestParts.Slot };
        screen
            .Element("Dusk", shade => shade.Dusk().With<Button>(button => (button.Clicked, button.PressedOffset) = (view.OnTouchScreen, 0)))
            .Element("Book", book => book.Pin(Anchor.Centre, 0, 0, 1640, 940).Picture(new BookSprite(), isHit: true)
                .With<SlideIn>(entrance => entrance.From = -40)
                .Element("Quests", page => List(page, parts))
                .Element("Start", page => Start(page, parts))
                .Element("Quest", page => Page(page, view, parts))
                .Element("Close", icon => icon.Pin(Anchor.TopRight, 40, 40, 34, 34)
                    .IconButton(out _, ControlIcons.Close, Theme.QuietInk, view.OnTouchScreen)));
    }

    private static void List(ObjectBuilder page, JournalParts parts) => page.Pin(Anchor.TopLeft, 84, 62, 670, 820).Mirrors()
        .Element("Title", text => text.Pin(Anchor.TopLeft, 0, 0, 600, 62).Title("JOURNAL", 54, Theme.Red).Translated().Shrinks())
        .Element("Tasks", sign => sign.Pin(Anchor.TopRight, 6, 12, 44, 44).Tracked(TrackUIElement.QuestsTasksButtonTrack, "present"))
        .Element("Thread", band => band.Pin(Anchor.Top, 0, 74, 670, 6).Stitched(Embroidery.Dashes, 4, Theme.Red.WithAlpha(0.8f)))
        .Element("Rows", rows => rows.Pin(Anchor.Top, 0, 96, 670, 660)
            .Scrolls(out var content, list => list.Column(gap: 8, padding: new(0, 4))).Kept(_ => parts.SlotsHolder = content))
        .Element("Gem", icon => icon.Pin(Anchor.BottomRight, 60, 11, 34, 34).Icon("cut-diamond:gem"))
        .Element("Gems", text => text.Pin(Anchor.BottomRight, 0, 8, 52, 40).Bold("", 27, align: Anchor.Right)
            .Kept<Label>(label => parts.CurrencyCountText = label));

    private static void Start(ObjectBuilder page, JournalParts parts) => page.Pin(Anchor.TopRight, 84, 62, 670, 820).Mirrors().Inactive()
        .Kept(built => parts.StartPanel = built)
        .Element("Next", row => row.Pin(Anchor.Top, 0, 380, 560, 60).Task(out var task, 60, 30)
            .Kept<QuestTrackItemElement>(_ => parts.NextTask = task))
        .Element("Nothing", text => text.Pin(Anchor.Centre, 0, 0, 520, 200).Paragraph("NO QUESTS", 30, 40, Theme.QuietInk, Anchor.Centre)
            .Translated()
            .Kept(built => parts.NothingLeft = built));

    private static void Page(ObjectBuilder page, QuestView view, JournalParts parts)
    {
        page.Pin(Anchor.TopRight, 84, 62, 670, 820).Mirrors().Inactive().With<QuestPage>(out var quest);
        (parts.Page, quest.RewardElement) = (quest, QuestParts.Reward);
        page.Element("Picture", part => part.Pin(Anchor.Top, 0, 0, 670, 168).Picture(out var image, null)
                .Kept<Image>(_ => quest.QuestImage = image))
            .Element("Name", text => text.Pin(Anchor.TopLeft, 0, 178, 670, 52).Name("", 42).Wraps(52)
                .Kept<Label>(label => quest.QuestNameText = label))
            .Element("Story", text => text.Pin(Anchor.TopLeft, 0, 230, 670, 96).Paragraph("", 25, 31).Shrinks()
                .Kept<Label>(label => quest.QuestDescriptionText = label))
            .Element("Takes", text => text.Pin(Anchor.TopLeft, 0, 330, 670, 32).Bold("", 22, Theme.Red).Shrinks()
                .Kept<Label>(label => quest.TasksHeading = label))
            .Element("Asked", list =>
            {
                list.Pin(Anchor.TopLeft, 0, 362, 670, 190).Column().Kept(built => quest.TasksHolder = built);
                for (var i = 0; i < Tasks; i++)
                    list.Element($"{i + 1}", row => row.Task(out _, 38, 26, bar: 150));
            })
            .Element("Given", text => text.Pin(Anchor.BottomLeft, 0, 232, 600, 32).Bold("", 22, Theme.Red).Shrinks()
                .Kept<Label>(label => quest.RewardsHeading = label))
            .Element("Rewards", window => Rewards(window.Pin(Anchor.BottomLeft, 0, 84, 670, 146), quest))
            .Element("Follow", button => button.Pin(Anchor.BottomLeft, 0, 0, 420, 68).Button(ButtonKind.Red, "QUEST FOLLOW", "compass")
                .Translated()
                .Kept<Button>(made => parts.TrackQuestButton = made))
            .Element("Claim", button => button.Pin(Anchor.BottomLeft, 0, 0, 420, 68).Button(ButtonKind.Red, "GET REWARD", "present")
                .Translated()
                .Kept<Button>(made => parts.GetRewardButton = made))
            .Element("Way", button => button.Pin(Anchor.BottomRight, 0, 0, 234, 68)
                .Button(ButtonKind.Outlined, "QUEST ON MAP", size: 25, clicked: view.OpenMapView)
                .Translated().Kept(built => parts.MapButton = built));
    }

    private static void Rewards(ObjectBuilder place, QuestPage quest) => place.Element("Row", row =>
    {
        row.Pin(Anchor.TopLeft, 0, 0, 0, 0).Fits().Grid(92, gap: 12);
        quest.RewardHolder = row;
    });
}
