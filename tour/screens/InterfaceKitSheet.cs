using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.UIBehaviors;

namespace Drelan.Kesh.Tour.Screens;

/// <summary>Shows every part of the interface kit on one sheet.</summary>
internal static class InterfaceKitSheet
{
    public static void Build(ObjectBuilder screen) => screen
        .Element("Linen", sheet => sheet.Stretch(new Padding(40, 40, 980, 40)).Linen()
            .Element("Parts", parts => parts.Stretch(50).Column(gap: 26)
                .Element("Title", text => text.Size(0, 50).Title("On linen", 44, Theme.Red))
                .Element("Buttons", row => row.Size(0, 68).Row(gap: 20, stretches: true)
                    .Element("Red", button => button.Size(230, 0).Button(ButtonKind.Red, "Craft")
                        .With<UIColorShine>(shine =>
                            (shine.Shader, shine.ShinePositon, shine.ShineWidth) = (new ShineShader(), 0.7f, 0.1f)))
                    .Element("Oak", button => button.Size(230, 0).Button(ButtonKind.Oak, "Host", "three-friends"))
                    .Element("Outlined", button => button.Size(230, 0).Button(ButtonKind.Outlined, "Drop")))
                .Element("Disabled", row => row.Size(0, 68).Row(gap: 20, stretches: true)
                    .Element("Red", button => Off(button.Size(230, 0).Button(out var made, ButtonKind.Red, "Craft"), made))
                    .Element("Oak", button => Off(button.Size(230, 0).Button(out var made, ButtonKind.Oak, "Host", "three-friends"), made))
                    .Element("Outlined", button => Off(button.Size(230, 0).Button(out var made, ButtonKind.Outlined, "Drop"), made)))
                .Element("Fields", row => row.Size(0, 64).Row(gap: 20, stretches: true)
                    .Element("Empty", field => field.Size(250, 0).Field(out _, "Your name"))
                    .Element("Full", field => field.Size(250, 0).Field(out _, "", "Ярослав"))
                    .Element("Choice", field => field.Size(250, 0).Choice(out var choice, "English", "Русский", "Deutsch")
                        .With<Chosen>(chosen => chosen.Choice = choice)))
                .Element("Switches", row => row.Size(0, 44).Row(gap: 40, stretches: true)
                    .Element("On", part => part.Size(240, 0).Switch(out _, "Shadows", isOn: true))
                    .Element("Off", part => part.Size(240, 0).Switch(out _, "Fog")))
                .Element("Slide", part => part.Size(0, 40).Slide(out var slider, 0, 100).With<Chosen>(chosen => chosen.Slider = slider))
                .Element("Rows", list => list.Size(0, 150).Column(gap: 10)
                    .Element("Pale", row => row.Size(0, 66).Picture(Surfaces.PaleRow, isHit: true)
                        .Element("Text", text => text.Stretch(new Padding(24, 0)).Bold("What do the wolves want here?", 28)))
                    .Element("Red", row => row.Size(0, 66).Picture(Surfaces.RedRow, isHit: true)
                        .Element("Text", text => text.Stretch(new Padding(24, 0)).Bold("I'll bring the logs.", 28, Theme.Cream))))
                .Element("Stars", band => band.Size(0, 85).Stitched(Embroidery.Stars, 5))
                .Element("Birds", band => band.Size(0, 66).Stitched(Embroidery.Birds, 5))))
        .Element("Oak", board => board.Stretch(new Padding(980, 40, 40, 40)).Board()
            .Element("Parts", parts => parts.Stretch(50).Column(gap: 26)
                .Element("Title", text => text.Size(0, 50).Title("On oak", 44))
                .Element("Slots", row => row.Size(0, 104).Row(gap: 14)
                    .Element("Empty", slot => slot.Size(104, 104).Slot(out _, ghost: "cloak"))
                    .Element("Item", slot => Shown(slot, "log:wood", 24, -1, false))
                    .Element("Chosen", slot => Shown(slot, "spotted-mushroom:red", 6, -1, true))
                    .Element("Worn", slot => Shown(slot, "wood-axe:iron", 1, 0.12f, false))
                    .Element("Locked", slot => slot.Size(104, 104).Slot(out _, ghost: "padlock")
                        .WithTooltip("Locked. Sew a larger bag, and there will be room for more things here.")
                        .With<Group>(group => group.Alpha = 0.6f)))
                .Element("List", list => list.Size(0, 260).Scrolls(out _, rows =>
                {
                    rows.Column(gap: 10, padding: new(0, 0, 22, 0));
                    for (var i = 1; i <= 9; i++)
                        rows.Element($"Row {i}", row => row.Size(0, 72).Picture(Surfaces.Row, isHit: true).With<Button>()
                            .Element("Text", text =>
                                text.Stretch(new Padding(24, 0)).Bold($"Room {rows.Built.Children.Count + 1}", 27, Theme.Cream)));
                }))
                .Element("Bar", bar => bar.Size(0, 32).Bar(out var made, Color.Hex("D9503F"), Theme.Red)
                    .With<Chosen>(chosen => chosen.Bar = made))
                .Element("Languages", text => text.Size(0, 0).Fits(Fit.Height)
                    .Paragraph("Текст · Κείμενο · Chữ · বাংলা · اردو 12 · 日本語 · 漢語 · 우리말", 30, 44, Theme.Cream))
                .Element("Over", text => text.Size(0, 40).Bold("Over the world", 28, Theme.Cream).OverWorld())
                .Element("Long", row => row.Size(0, 40).Row(gap: 30)
                    .Element("Cut", text => text.Size(360, 40).Text("A text that is too long for where it stands", 26, Theme.QuietCream)
                        .Label(label => label.Overflow = Overflow.Cut))
                    .Element("Shrunk", text => text.Size(360, 40).Text("A text that is too long for where it stands", 26, Theme.QuietCream)
                        .Label(label => label.Overflow = Overflow.Shrinks)))
                .Element("Turned", row => row.Size(0, 90).Row(gap: 40)
                    .Element("Icon", icon => icon.Size(80, 80).Icon("wood-axe:stone").Turned(0, 0, 30))
                    .Element("Large", icon => icon.Size(60, 60).Icon("wood-axe:stone").Scaled(1.4f))
                    .Element("Text", text => text.Size(200, 40).Bold("Turned", 30, Theme.Honey).Turned(0, 0, 12)))));

    private static void Off(ObjectBuilder button, Button made) => made.Interactable = false;

    private static void Shown(ObjectBuilder slot, string icon, int count, float wear, bool isChosen)
    {
        slot.Size(104, 104).Slot(out var made);
        made.Show(Icons.Get(icon), count, wear);
        made.IsChosen = isChosen;
    }

    /// <summary>Sets what can only be set once all parts exist.</summary>
    private sealed class Chosen : Component
    {
        public DropDown? Choice { get; set; }

        public Slider? Slider { get; set; }

        public ValueBar? Bar { get; set; }

        protected override void OnStart()
        {
            if (Choice is not null)
            {
                Choice.Value = 1;
                Choice.Open();
            }
            if (Slider is not null)
                Slider.Value = 62;
            if (Bar is not null)
                Bar.Value = 0.72f;
        }
    }
}
