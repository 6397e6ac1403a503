using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.CommonGameUI.Announcements;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.Kesh.Mission.Effects;
using Drelan.Kesh.Mission.TargetMark;

namespace Drelan.Kesh.Content.Screens;

/// <summary>The templates for parts of the game's screen that come and go.</summary>
public static class HudTemplates
{
    public const string Deed = "Screens/Deed";
    public const string Find = "Screens/Find";
    public const string Effect = "Screens/ActiveEffect";
    public const string Mark = "Screens/TargetMark";
    public const string EnemyMark = "Screens/EnemyMark";
    public const string HealthMark = "Screens/TargetMarkWithHealth";
    public const string CreatureBar = "Screens/CreatureBar";
    public const string Message = "Screens/Message";
    public const string Damage = "Screens/Damage";
    public const string CriticalDamage = "Screens/CriticalDamage";
    public const string PickedUp = "Screens/PickedUp";

    /// <summary>The keys for the rows of the interaction menu, from the first one on.</summary>
    internal static readonly (Key Key, string Name)[] InteractionKeys = [(Key.E, "E"), (Key.F, "F"), (Key.R, "R"), (Key.H, "H")];

    /// <summary>The keys for the rows of the list of items that lie nearby, from the first one on.</summary>
    internal static readonly (Key Key, string Name)[] LootKeys =
        [(Key.Digit1, "1"), (Key.Digit2, "2"), (Key.Digit3, "3"), (Key.Digit4, "4")];

    private static readonly Sprite deedLook = new StateSprite(
        new BoardSprite(Theme.DarkOak),
        hover: new LayeredSprite(new BoardSprite(Color.Hex("7A5A40")), new FrameSprite(Theme.Honey, 10, 2.5f)),
        pressed: new BoardSprite(Color.Hex("4A3526")));

    [Template(Deed)]
    public static SceneObject MakeDeed(TemplateBuilder t) =>
        Row(t, 66, 27, [.. InteractionKeys, (GameKeys.MoreOffers, GameKeys.Name(GameKeys.MoreOffers))]);

    [Template(Find)]
    public static SceneObject MakeFind(TemplateBuilder t) => Row(t, 56, 24, LootKeys);

    [Template(Effect)]
    public static SceneObject MakeEffect(TemplateBuilder t)
    {
        var slot = Elements(t).Size(60, 84).With<PlayerEffectSlot>(out var made);
        slot.Element("Round", part => part.Pin(Anchor.Top, 0, 0, 60, 60)
                .Picture(new LayeredSprite(
                    new BoxSprite(Theme.Soot.WithAlpha(0.78f), 30), new FrameSprite(Theme.Honey, 30, 3)), isHit: true)
                .With<Button>(button => button.Clicked = made.ShowTip)
                .Element("Icon", inner => inner.Stretch(11).Picture(out var icon, null).Kept<Image>(_ => made.Icon = icon)))
            .Element("Time", part => part.Pin(Anchor.Bottom, 0, 0, 80, 24)
                .Text(out var label, "", 22, Theme.Cream, Fonts.Bold, Anchor.Centre).OverWorld().Kept<Label>(_ => made.LengthLabel = label))
            .Element("Meaning", word => word.Word(Anchor.TopLeft, 12, 0, 230, "")
                .Kept(built => made.Name = built.Find("Text")!.Get<Label>()!));
        return slot;
    }

    [Template(Mark)]
    public static SceneObject MakeMark(TemplateBuilder t) => Elements(t).Size(60, 70)
        .With<TargetMarkObject>(out var mark)
        .Element("Sign", part => part.Pin(Anchor.Top, 0, 0, 36, 36).Icon("mark:honey"))
        .Element("Distance", part => part.Pin(Anchor.Bottom, 0, 0, 120, 28).Bold("", 22, Theme.Cream, Anchor.Centre).OverWorld()
            .Kept<Label>(label => mark.DistanceText = label));

    /// <summary>
    /// Builds the mark of an enemy. It is above the marked place: enemies behind the player are marked at the lower edge, where the
    /// tool bar is.
    /// </summary>
    [Template(EnemyMark)]
    public static SceneObject MakeEnemyMark(TemplateBuilder t) => Elements(t).Size(64, 64)
        .With<TargetMarkEnemyObject>(mark => mark.Height = 105)
        .Element("Round", part => part.Stretch(0)
            .Picture(new LayeredSprite(new BoxSprite(Theme.Soot.WithAlpha(0.78f), 32), new FrameSprite(Theme.LightRed, 32, 4)))
            .Element("Sign", sign => sign.Stretch(12).Icon("fangs:red")));

    [Template(HealthMark)]
    public static SceneObject MakeHealthMark(TemplateBuilder t) => Elements(t).Size(120, 80)
        .With<TargetMarkHealthBarObject>(out var mark)
        .Element("Sign", part => part.Pin(Anchor.Top, 0, 0, 36, 36).Icon("mark:honey").Kept<Image>(image => mark.MarkImage = image))
        .Element("Health", part => part.Pin(Anchor.Bottom, 0, 26, 110, 8).ThinBar(out var bar, Theme.LightRed, Theme.Soot)
            .Kept<ValueBar>(_ => mark.HealthBar = bar.Fill))
        .Element("Distance", part => part.Pin(Anchor.Bottom, 0, 0, 120, 28).Bold("", 22, Theme.Cream, Anchor.Centre).OverWorld()
            .Kept<Label>(label => mark.DistanceText = label));

    [Template(CreatureBar)]
    public static SceneObject MakeCreatureBar(TemplateBuilder t) => Elements(t).Size(180, 50).With<MobHealthBar>(out var creature)
        .Element("Seen", seen => seen.Kept(built => creature.Seen = built)
            .Element("Name", text => text.Pin(Anchor.Top, 0, 0, 300, 28).Bold("", 22, Theme.Cream, Anchor.Centre).OverWorld()
                .Kept<Label>(label => creature.Title = label))
            .Element("Health", part => part.Pin(Anchor.Bottom, 0, 4, 150, 12)
                .ThinBar(out var bar, Theme.LightRed, Theme.Soot.WithAlpha(0.8f)).Kept<ValueBar>(_ => creature.Fill = bar)));

    [Template(Message)]
    public static SceneObject MakeMessage(TemplateBuilder t) => Floating(t, 34, seconds: 2.4f, speed: 20, hasPlate: true);

    [Template(Damage)]
    public static SceneObject MakeDamage(TemplateBuilder t) => Floating(t, 44, seconds: 0.9f, speed: 120);

    [Template(CriticalDamage)]
    public static SceneObject MakeCriticalDamage(TemplateBuilder t) => Floating(t, 66, seconds: 1.1f, speed: 120);

    [Template(PickedUp)]
    public static SceneObject MakePickedUp(TemplateBuilder t) => Elements(t).Size(64, 64)
        .With<ImageAnnouncement>(out var announcement)
        .Element("Icon", part => part.Picture(out var icon, null).Kept<Image>(_ => announcement.Icon = icon));

    /// <summary>Turns the template's root into an interface element.</summary>
    private static ObjectBuilder Elements(TemplateBuilder t) => new(InterfaceBuilding.Element(t.Built.Name));

    /// <param name="hasPlate">Whether it is a message, whose lines leave room for the interaction menu beside them.</param>
    private static SceneObject Floating(TemplateBuilder t, float size, float seconds, float speed, bool hasPlate = false)
    {
        var floating = Elements(t).Size(670, size * 1.4f).With<TextAnnouncement>(out var text);
        (text.Lifetime, text.FloatingSpeed) = (seconds, speed);
        if (hasPlate)
            floating.Element("Plate", part => part.Pin(Anchor.Centre, 0, 0, 0, 0).Picture(
                    out var plate, new LayeredSprite(new BoxSprite(Theme.Soot.WithAlpha(0.92f), 12), new FrameSprite(Theme.OakEdge, 12, 2)))
                .Kept<Image>(_ => text.Plate = plate));
        return floating.Element("Text", part => part.Text(out var label, "", size, Theme.Cream, Fonts.Bold, Anchor.Centre).OverWorld()
            .Kept<Label>(_ => (text.Label, label.Wraps) = (label, hasPlate)));
    }

    private static SceneObject Row(TemplateBuilder t, float height, float size, (Key Key, string Name)[] keys)
    {
        var row = Elements(t).Size(0, height).Mirrors().Picture(deedLook, isHit: true)
            .With<Button>(out var button).With<InteractElementView>(out var view).With<KeyCap>(out var cap);
        (view.InteractButton, cap.Keys) = (button, [.. keys.Select(key => key.Name)]);
        row.Element("Rarity", part => part.Pin(Anchor.Left, 5, 0, 5, height - 18).Picture(out var rarity, new BoxSprite(Color.White, 2))
            .Kept<Image>(_ => view.RarityImage = rarity))
            .Element("Key", part => part.Key("E").Pin(Anchor.Left, 18, 0, 34, 34)
                .Kept(built => (cap.Cap, cap.Name) = (built, built.Find("Name")!.Get<KeyName>()!)))
            .Element("Icon", part => part.Pin(Anchor.Left, 65, 0, 38, 38).Picture(out var icon, null)
                .Kept<Image>(_ => view.InteractImage = icon))
            .Element("Name", part => part.Stretch(new Padding(114, 0, 12, 0))
                .Text(out var label, "", size, Theme.Cream, Fonts.Bold)
                .Label(text => (text.Overflow, text.Wraps, text.LineHeight) = (Overflow.Shrinks, true, size * 1.08f))
                .Kept<Label>(_ => view.InteractText = label));
        return row;
    }
}
