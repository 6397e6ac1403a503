using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Mission.Quest;
using Drelan.Kesh.Mission.Quest.Track;

namespace Drelan.Kesh.Content.Screens;

/// <summary>The small parts that the journal, the quest cards and the reward screen are made of.</summary>
internal static class QuestParts
{
    /// <summary>A row of the journal's list.</summary>
    public static readonly Template Slot = new("Screens/QuestSlot", _ => BuildSlot());

    public static readonly Template Reward = new("Screens/QuestReward", _ => BuildReward());

    private static readonly Sprite row = new StateSprite(
        new BoxSprite(Theme.Ink.WithAlpha(0.06f)),
        hover: new LayeredSprite(new BoxSprite(Theme.Honey.WithAlpha(0.22f)), new FrameSprite(Theme.Honey.WithAlpha(0.6f))));

    private static readonly Sprite openRow = new LayeredSprite(
        new BoxSprite(Theme.Honey.WithAlpha(0.28f)), new FrameSprite(Color.Hex("B98324"), 8, 3));

    /// <summary>Turns the element into a task: what is asked for, how much of it there is, and how much it takes.</summary>
    /// <param name="bar">Width of the progress bar, or 0 for none.</param>
    public static ObjectBuilder Task(this ObjectBuilder element, out QuestTrackItemElement task, float height, float size, float bar = 0)
    {
        element.Size(0, height).With(out task);
        var made = task;
        made.NameMargin = new(height + 8, 0, bar > 0 ? bar + 110 : 74, 0);
        element.Element("Icon", part => part.Pin(Anchor.Left, 0, 0, height - 6, height - 6).Picture(out var image, null)
                .Kept<Image>(_ => made.ItemImage = image))
            .Element("Name", text => text.Text("", size).Shrinks()
                .Kept<Label>(label => made.ItemNameText = label))
            .Element("Count", text => text.Pin(Anchor.Right, 0, 0, 90, height).Bold("", size, align: Anchor.Right)
                .Kept<Label>(label => made.ItemCountText = label))
            .Element("Done", sign => sign.Pin(Anchor.Right, 0, 0, height - 12, height - 12).Icon("check-mark", Theme.DeepMoss)
                .Kept(built => made.Done = built));
        if (bar > 0)
            element.Element("Bar", part => part.Pin(Anchor.Right, 96, 0, bar, 12)
                .ThinBar(out var filled, Color.White, Theme.Ink.WithAlpha(0.16f))
                .Kept<ValueBar>(_ => made.Bar = filled));
        return element;
    }

    private static SceneObject BuildSlot()
    {
        var slot = new ObjectBuilder(InterfaceBuilding.Element("Quest")).Size(0, 80).Picture(row, isHit: true)
            .With<QuestSlot>(out var made);
        slot.With<Button>(out var button, pressed => pressed.PressedOffset = 0);
        made.Button = button;
        return slot
            .Element("Choice", part => part.Picture(out var image, openRow).Kept<Image>(_ => made.Choice = image))
            .Element("Icon", part => part.Pin(Anchor.Left, 18, 0, 50, 50).Picture(out var image, null).Kept<Image>(_ => made.Icon = image))
            .Element("Name", text => text.Stretch(new Padding(88, 0, 210, 0)).Name("", 29, Theme.Ink).Shrinks()
                .Kept<Label>(label => made.QuestNameText = label))
            .Element("State", text => text.Pin(Anchor.Right, 58, 0, 150, 40).Bold("", 22, Theme.QuietInk, Anchor.Right).Shrinks()
                .Kept<Label>(label => made.State = label))
            .Element("Ribbon", part => part.Pin(Anchor.TopRight, 20, -4, 24, 56).Picture(new RibbonSprite())
                .Kept(built => made.ActiveContent = built))
            .Element("Present", part => part.Pin(Anchor.Right, 16, 0, 32, 32).Icon("present", Theme.Red)
                .Kept(built => made.CompleteContent = built));
    }

    private static SceneObject BuildReward()
    {
        var cell = new ObjectBuilder(InterfaceBuilding.Element("Reward")).Size(92, 92).Picture(Surfaces.Slot, isHit: true)
            .With<SlotWidget>().With<RewardUIElement>(out var made);
        return cell.With<Tooltip>(tooltip => made.Tooltip = tooltip)
            .Element("Kind", part => part.Stretch(4).Picture(out var image, null, Theme.Cream.WithAlpha(0.13f))
                .Kept<Image>(_ => made.BackImage = image))
            .Element("Icon", part => part.Stretch(15).Picture(out var image, null).Kept<Image>(_ => made.RewardImage = image))
            .Element("Amount", text => text.Stretch(new Padding(6, 4, 9, 6)).Bold("", 28, Theme.Cream, Anchor.BottomRight).OverWorld()
                .Kept<Label>(label => made.RewardCount = label))
            .Element("Plan", part => part.Pin(Anchor.BottomRight, 4, 4, 34, 34).Icon("tied-scroll:cream")
                .Kept(built => made.Scheme = built));
    }
}
