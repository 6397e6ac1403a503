using Drelan.Kesh.Common.Input.Desktop;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.Quest.Track;

namespace Drelan.Kesh.Content.Screens;

/// <summary>
/// The quest tracker: three cards of a wheel that turns up and down. The quest that the player follows lies open; those before
/// and after it are folded to their names.
/// </summary>
internal static class QuestCards
{
    private const int Cards = 3;
    private const int Tasks = 5;

    /// <summary>How far the wheel turns from one card to the next, in canvas units.</summary>
    private const float Step = 110;

    private static readonly Sprite folded = new LayeredSprite(new ShadowSprite(0.4f, 6, 10, 3), new PaperSprite(Color.Hex("CBB98F"), 6));

    public static void Build(ObjectBuilder place, HudParts parts)
    {
        place.Pin(Anchor.TopLeft, 36, 30, 430, 380).With<SelectingScroll>(out var strip).With<QuestWheel>(wheel => wheel.Strip = strip);
        (parts.QuestTrack, strip.Direction) = (strip, SelectingScroll.ScrollDirection.Vertical);
        var faces = new List<QuestCardFace>();
        for (var i = 0; i < Cards; i++)
            place.Element($"Card {i + 1}", card =>
            {
                card.Built.Rect().SetAnchors(new(0, 1), new(1, 1));
                Card(card, out var face);
                faces.Add(face);
            });
        place.Element("Viewport", window => window.Pin(Anchor.Centre, 0, 0, Step, Step)
            .Element("Centre", centre => centre.Pin(Anchor.Centre, 0, 0, 0, 0).Kept(built => strip.CenterPlace = built.Rect()))
            .Element("Strip", cards =>
            {
                cards.Pin(Anchor.Centre, 0, 0, 0, 0).Kept(built => strip.ItemsPlace = built.Rect());
                for (var i = 0; i < Cards; i++)
                    cards.Element($"{i + 1}", card => card.Pin(Anchor.Centre, 0, (i - Cards / 2) * Step, 0, 0)
                        .With<QuestTrackCountView>(view => view.Face = faces[i]));
            }));
    }

    private static void Card(ObjectBuilder card, out QuestCardFace face)
    {
        card.Mirrors().With(out face);
        var made = face;
        card.Element("Open", open => open.With<Group>(group => made.Open = group).Parchment()
                .Element("Edge", edge => edge.Stretch(new Padding(0, 10, 0, 10))
                    .Kept(built => built.Rect().SetAnchors(new(0, 0), new(0, 1)))
                    .Kept(built => built.Rect().SetOffsets(new(0, 8), new(6, -8))).Picture(new BoxSprite(Theme.Red, 3)))
                .Element("Window", window => window.With<Mask>().Element("Content", content => Content(content, made))))
            .Element("Folded", paper => paper.With<Group>(group => made.Folded = group).Picture(folded, isHit: true)
                .With<Button>(button => (made.FoldedButton, button.PressedOffset) = (button, 0))
                .Element("Icon", part => part.Pin(Anchor.Left, 14, 0, 28, 28).Picture(out var image, null)
                    .Kept<Image>(_ => made.FoldedIcon = image))
                .Element("Name", text => text.Stretch(new Padding(54, 0, 48, 0)).Name("", 23, Theme.Ink).Shrinks()
                    .Kept<Label>(label => made.FoldedTitle = label))
                .Element("Present", part => part.Pin(Anchor.Right, 12, 0, 26, 26).Icon("present", Theme.Red)
                    .Kept(built => made.FoldedPresent = built)));
    }

    private static void Content(ObjectBuilder content, QuestCardFace face)
    {
        content.Pin(Anchor.Top, 0, 0, 430, 0).Fits(Fit.Height).Column(gap: 4, padding: new(24, 14, 18, 12));
        face.Content = content.Built.Rect();
        content.Element("Head", head => head.Size(0, 38)
                .Element("Name", text => text.Stretch(new Padding(0, 0, 70, 0)).Name("", 29).Shrinks()
                    .Kept<Label>(label => face.Title = label))
                .Element("Next", next => next.Key("Tab", 30).Pin(Anchor.Right, 0, 0, 54, 30).Seen(image => image.IsHit = true)
                    .With<Button>(button => face.NextButton = button)
                    .With<KeyButtonInput>(input => (input.Key, input.IsShort, input.Target) =
                        (GameKeys.Legend, true, () => face.Open.IsHit ? face.NextButton : null))))
            .Element("Tasks", list =>
            {
                list.Fits(Fit.Height).Column().Kept(built => face.ItemsContainer = built);
                for (var i = 0; i < Tasks; i++)
                    list.Element($"{i + 1}", row => row.Task(out _, 38, 24));
            })
            .Element("Reward", button => button.Size(0, 52).Button(ButtonKind.Red, "GET REWARD", "present", 25).Translated()
                .Kept<Button>(made => face.RewardButton = made)
                .Element("Key", key => key.Key(GameKeys.Name(GameKeys.Journal), 30).Pin(Anchor.Right, 12, 0, 30, 30)));
    }
}
