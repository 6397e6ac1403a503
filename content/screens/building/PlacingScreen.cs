using Drelan.Kesh.Common.Input.Desktop;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Content.Sounds;
using Drelan.Kesh.Global.Sound;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.CommonGameUI;

namespace Drelan.Kesh.Content.Screens;

/// <summary>
/// The screen while the player places a piece: what the piece costs, and why it can't stand there. The player can still walk and
/// look round.
/// </summary>
internal static class PlacingScreen
{
    private const string Turn = "TURN_PIECE", TakeDown = "TAKE_DOWN";

    private static readonly Color lacking = Color.Hex("FF9C86");
    private static readonly Template costPart = new("Screens/CostPart", _ => BuildCostPart());

    public static void Build(ObjectBuilder screen)
    {
        var parts = new PlacingParts();
        screen.Inactive().With<BuildApplyView>(out var view, made =>
                (made.Parts, made.TemporaryBuildingTransparency, made.WaterLevel) = (parts, 0.45f, LandShape.WaterLevel))
            .With<Legend>(out var legend, made => made.Key = GameKeys.Legend)
            .Element("Movement controls", part => part.Moves())
            // Health and effects stay visible, as creatures can attack while the player builds.
            .Element("Vitals", state => HudScreen.Vitals(state, new() { Legend = legend }))
            .Element("Crosshair", part => part.Pin(Anchor.Centre, 0, 0, 10, 10)
                .Picture(new LayeredSprite(new BoxSprite(Theme.Soot.WithAlpha(0.6f), 5), new Inset(2, new BoxSprite(Theme.Cream, 3)))))
            .Element("Reason", reason => Reason(reason, parts))
            .Element("Building", content => content.Kept(built => parts.BuildContent = built)
                .Element("Piece", plate => Piece(plate, parts))
                .Element("Keys", keys =>
                {
                    Keys(keys, (KeyHints.Move, ControlSigns.Drag, "PLACE_AND_HEIGHT"), (KeyHints.Click, ControlIcons.PutUp, "PUT_UP"),
                        ("R", ControlIcons.Turn, Turn), ("X", ControlIcons.TakeDown, TakeDown), ("B", ControlIcons.Plans, "PLANS"));
                    (parts.TurnHint, parts.RemoveHint) = (keys.Built.Find(Turn)!, keys.Built.Find(TakeDown)!);
                }))
            .Element("Taking down", content => content.Inactive().Kept(built => parts.RemoveContent = built)
                .Element("Keys", keys =>
                    Keys(keys, (KeyHints.Click, ControlIcons.TakeDown, TakeDown), ("B", ControlIcons.Plans, "PLANS"))))
            .Element("Buttons", buttons => Buttons(buttons, parts))
            .With<AudioSource>(out var sounds, source => (source.Group, source.SpatialBlend) = (SoundManager.EffectGroup, 0));
        view.Snapped = () => sounds.PlayOnce(BuildingSounds.Snap);
        view.Refused = () => sounds.PlayOnce(BuildingSounds.Refused);
    }

    /// <summary>Adds invisible buttons, which keys and mouse clicks press: this screen has no pointer.</summary>
    private static void Buttons(ObjectBuilder buttons, PlacingParts parts)
    {
        Add("Apply", made => parts.Apply = made);
        Add("Turn", made => parts.Rotate = made);
        Add("Remove", made => parts.Remove = made);
        buttons.With<MouseClickInput>(click => click.Target = () => parts.BuildContent.ActiveSelf ? parts.Apply : parts.Remove)
            .With<KeyButtonInput>(enter =>
                (enter.Key, enter.Target) = (Key.Enter, () => parts.BuildContent.ActiveSelf ? parts.Apply : parts.Remove))
            .With<KeyButtonInput>(turn => (turn.Key, turn.Target) = (Key.R, () => parts.Rotate))
            .With<KeyButtonInput>(remove => (remove.Key, remove.Target) = (Key.X, () => parts.Remove));

        void Add(string name, Action<Button> keep) => buttons.Element(name, button => button.Pin(Anchor.BottomRight, 0, 0, 0, 0)
            .With<Button>(out var made).Kept(_ => keep(made)));
    }

    private static void Keys(ObjectBuilder keys, params (string Key, Sprite Control, string Meaning)[] hints)
    {
        keys.Built.Rect().Pin(Anchor.Bottom, 0, 24, 0, 50);
        hints = [.. hints, ("Esc", ControlIcons.Done, "DONE")];
        keys.Hints(hints);
        foreach (var (hint, (key, _, _)) in keys.Built.Children.Zip(hints))
        {
            new ObjectBuilder(hint).Tappable(key);
            new ObjectBuilder(hint.Find("Meaning")!).Translated();
        }
    }

    private static void Reason(ObjectBuilder reason, PlacingParts parts)
    {
        // Above the preview of the piece, and below the words of a lesson.
        reason.Built.Rect().Pin(Anchor.Top, 0, 240, 0, 0);
        reason.Inactive().Kept(built => parts.Reason = built).Fits().Mirrors()
            .Row(gap: 14, padding: new(22, 11, 26, 11), align: Anchor.Left)
            .Picture(new LayeredSprite(new BoxSprite(Theme.Soot.WithAlpha(0.8f), 26), new FrameSprite(Theme.LightRed, 26, 2.5f)))
            .Element("Icon", icon => icon.Size(32, 32).Icon("broken-wall", lacking))
            .Element("Text", text => text.Size(376, 0).Fits(Fit.Height).Text("", 26, Theme.Cream, Fonts.Bold)
                .Label(label => (parts.ReasonText, label.Wraps) = (label, true)));
    }

    private static void Piece(ObjectBuilder plate, PlacingParts parts)
    {
        plate.Built.Rect().Pin(Anchor.Bottom, 0, 88, 0, 112);
        plate.Fits(Fit.Width).Plate().Mirrors().Row(gap: 20, padding: new(14, 12, 28, 12), align: Anchor.Left)
            .Element("Picture", part => part.Size(88, 88).Picture(TileExtensions.Window)
                .Element("Thing", thing => thing.Stretch(6).Picture(out var image, null).Kept(_ => parts.Picture = image)))
            .Element("Name", text => text.Size(0, 60).Fits(Fit.Width).Name("", 31, Theme.Cream).Label(label => parts.Name = label))
            .Element("Seam", seam => seam.Size(6, 76).Stitched(Embroidery.Dashes, 3, Color.Hex("C9533F"))
                .Kept(built => parts.Seam = built))
            .Element("Costs", list => list.Size(0, 60).Fits(Fit.Width).Row(gap: 20, align: Anchor.Left)
                .With<BuildingCostList>(costs => (parts.Costs, costs.Line) = (costs, costPart)));
    }

    private static SceneObject BuildCostPart()
    {
        var part = new ObjectBuilder(InterfaceBuilding.Element("Cost")).Size(0, 60).Fits(Fit.Width).Row(gap: 8, align: Anchor.Left)
            .With<BuildingCostLine>(out var cost, made => (made.Enough, made.Lacking) = (Theme.Cream, lacking));
        return part
            .Element("Icon", icon => icon.Size(46, 46).Picture(out var image, null).Kept(_ => cost.Icon = image))
            .Element("Amount", text => text.Size(0, 40).Fits(Fit.Width).Bold("", 27, Theme.Cream).Label(label => cost.Amount = label));
    }
}
