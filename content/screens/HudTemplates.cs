using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Mission.CommonGameUI.Announcements;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.Kesh.Mission.TargetMark;

namespace Drelan.Kesh.Content.Screens;

/// <summary>What comes and goes over the running game: options, announcements and marks.</summary>
public static class HudTemplates
{
    private static readonly Sprite option = new ByState(
        new BoardSprite(Dyes.DarkOak),
        hover: new Stacked(new BoardSprite(Color.Hex("7A5A40")), new FrameSprite(Dyes.Honey, 10, 2.5f)));

    [Template("Screens/InteractOption")]
    public static SceneObject InteractOption(TemplateBuilder t) => Part("InteractOption", element =>
    {
        element.Size(340, 66).Picture(option, isHit: true).With(out Button button).With(out InteractElementView view).Row(gap: 14, padding: new(16, 0), align: Anchor.Left);
        view.InteractButton = button;
        element
            .Element("Key", plate => view.KeyName = plate.Key("E").Built.Child("Name")!.Get<Label>())
            .Element("Icon", icon => icon.Size(38, 38).Picture(out var image, null).Seen(_ => view.InteractImage = image))
            .Element("Text", text => text.Size(0, 50).Grows().Bold("", 27, Dyes.Cream).Label(label => (view.InteractText, label.Overflow) = (label, Overflow.Shrinks)));
    });

    [Template("Screens/Message")]
    public static SceneObject Message(TemplateBuilder t) => Announcement("Message", size: 40, lifetime: 2.2f, speed: 46);

    [Template("Screens/Damage")]
    public static SceneObject Damage(TemplateBuilder t) => Announcement("Damage", size: 34, lifetime: 1, speed: 110);

    [Template("Screens/CriticalDamage")]
    public static SceneObject CriticalDamage(TemplateBuilder t) => Announcement("CriticalDamage", size: 52, lifetime: 1.2f, speed: 130);

    [Template("Screens/PickedItem")]
    public static SceneObject PickedItem(TemplateBuilder t) => Part("PickedItem", element => element
        .Size(84, 84).Picture(out var image, null).With<ImageAnnouncement>(announcement => announcement.Icon = image));

    /// <summary>A honey diamond with the distance below it.</summary>
    [Template("Screens/QuestMark")]
    public static SceneObject QuestMark(TemplateBuilder t) => Part("QuestMark", element => element
        .Size(46, 46).Icon("mark:honey").With(out TargetMarkObject mark)
        .Element("Distance", text => text.Below(30).Bold("", 22, Dyes.Cream, Anchor.Centre).OverWorld().Label(label => mark.DistanceText = label)));

    [Template("Screens/HealthMark")]
    public static SceneObject HealthMark(TemplateBuilder t) => Part("HealthMark", element => element
        .Size(130, 14).Picture(out var plate, new BoxSprite(Dyes.Soot.WithAlpha(0.8f), 5)).With(out TargetMarkHealthBarObject mark, mark => mark.MarkImage = plate)
        .Element("Health", bar => bar.Stretch(3).Picture(out var fill, new BoxSprite(Dyes.LightRed, 3)).Seen(_ => mark.HealthBar = fill)));

    private static SceneObject Announcement(string name, float size, float lifetime, float speed) => Part(name, element => element
        .Size(900, size * 1.4f).Bold("", size, Dyes.Cream, Anchor.Centre).OverWorld()
        .Label(label => element.With<TextAnnouncement>(made => (made.Label, made.Lifetime, made.FloatingSpeed) = (label, lifetime, speed))));

    private static SceneObject Part(string name, Action<ObjectBuilder> build)
    {
        var part = InterfaceBuilding.Element(name);
        build(new(part));
        return part;
    }

    private static ObjectBuilder Below(this ObjectBuilder element, float height)
    {
        element.Built.Rect().SetAnchors(new(0.5f, 0), new(0.5f, 0));
        (element.Built.Rect().Pivot, element.Built.Rect().SizeDelta) = (Anchor.Top, new(200, height));
        return element;
    }
}
