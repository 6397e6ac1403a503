using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Content.Screens;
using Drelan.Kesh.Global.Tutorial;

namespace Drelan.Kesh.Content.Tutorial;

/// <summary>
/// Points at one control at a time: everything else is darkened, a frame pulses around the control, and a bubble names the key.
/// </summary>
internal static class LessonScreen
{
    private static readonly Sprite pulse = new LayeredSprite(
        new Inset(-4, new FrameSprite(Theme.Honey, 16, 5)), new Inset(-16, new FrameSprite(Theme.Honey.WithAlpha(0.5f), 26, 3)),
        new Inset(-29, new FrameSprite(Theme.Honey.WithAlpha(0.2f), 38, 2)));

    /// <summary>The pointers that differ from the usual one, which frames its target and darkens the rest of the screen.</summary>
    private static readonly TutorialPointer[] special =
    [
        Free(TutorialPointerType.Empty), Free(TutorialPointerType.ForMove), Free(TutorialPointerType.ForCameraMove),
        Free(TutorialPointerType.ForFight), Free(TutorialPointerType.UseAttack), Free(TutorialPointerType.ForShootAndWalk),
        Free(TutorialPointerType.TeleportToYavPanel) with { Place = new(0.5f, 0.86f) },
        Free(TutorialPointerType.BuildPanel) with { Place = new(0.5f, 0.86f), IsInWorld = false },
        // On the journal's left page, below its first lines.
        Free(TutorialPointerType.CloseTrackingPanel) with { Place = new(0.29f, 0.25f), IsInWorld = false },
        new(TutorialPointerType.ForTakeTrash) { HasCover = false }, new(TutorialPointerType.PickUpDrop) { HasCover = false },
        new(TutorialPointerType.Default) { HasCover = false }, new(TutorialPointerType.ForDialog) { HasCover = false, IsAside = true },
    ];

    public static void Build(ObjectBuilder screen)
    {
        var parts = new LessonParts();
        screen.With<TutorialView>(view => (view.Parts, view.Pointers) = (parts, [.. Enum.GetValues<TutorialPointerType>().Select(Look)]))
            .Element("Lesson", lesson => lesson.Inactive().Kept(built => parts.Lesson = built)
                .Element("Cover", cover => cover
                    .With<SpotlightOverlay>(out var made, made => (made.Color, made.IsHit) = (Color.Hex("0B0705"), true))
                    .Kept(_ => parts.Spotlight = made))
                .Element("Pulse", part => part.Size(0, 0).Picture(pulse).Kept(built => parts.Pulse = built.Rect()))
                .Element("Arrows", part => part.With<HintArrows>(out var made).Kept(_ => parts.Arrows = made))
                .Element("Bubble", bubble => Bubble(bubble, parts))
                .Element("Arrow", part => part.Size(58, 58).Picture(out var image, ArrowSprite.Down, Theme.Honey)
                    .Kept(_ => parts.Arrow = image)))
            .Element("Skip", skip =>
            {
                skip.Built.Rect().Pin(Anchor.Top, 0, 26, 0, 56);
                skip.With<LessonSkip>(out var asking).With<Button>(button => button.Clicked = asking.Ask).Inactive()
                    .Kept(built => parts.SkipButton = built)
                    .Element("Hint", hint => Translate(hint.Hints(("Z", Icons.Get("next-button"), "TUTORIAL SKIP ALL"))));
            });
    }

    private static void Bubble(ObjectBuilder bubble, LessonParts parts) => bubble.Size(LessonBubble.Width, 0).Fits(Fit.Height).Parchment()
        .Column(gap: 12, padding: new(28, 20)).With<LessonBubble>(out var made, made =>
            (made.KeysOf, made.ControlsOf) = (LessonKeys.Of, LessonKeys.ControlsOf))
        .Element("Tale", text => text.Fits(Fit.Height).Paragraph("", 25, 31, Theme.QuietInk)
            .Label(label => (label.Font, made.Tale) = (Fonts.Italic, label)))
        .Element("Actions", row => row.Size(0, 48).Row(gap: 14, align: Anchor.Left).Kept(built => made.Actions = built))
        .Kept(_ => parts.Bubble = made);

    private static void Translate(ObjectBuilder hints)
    {
        foreach (var meaning in hints.Built.Children.Select(hint => hint.Find("Meaning")))
            new ObjectBuilder(meaning!).Translated();
    }

    private static TutorialPointer Look(TutorialPointerType type) => special.FirstOrDefault(one => one.PointerType == type) ?? new(type);

    /// <summary>Returns a pointer that shows only text, as the player has to see the world.</summary>
    private static TutorialPointer Free(TutorialPointerType type) => new(type) { HasFrame = false, HasCover = false, IsInWorld = true };
}
