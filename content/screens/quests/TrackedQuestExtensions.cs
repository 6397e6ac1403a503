using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Mission.Quest.Track;

namespace Drelan.Kesh.Content.Screens;

/// <summary>Builder methods that let the quest tracker highlight an element, and mark it as new.</summary>
internal static class TrackedQuestExtensions
{
    private static readonly Sprite disc = new LayeredSprite(new BoxSprite(Theme.Honey, 20), new Inset(2.5f, new BoxSprite(Theme.Red, 20)));

    /// <param name="icon">Name of the icon on the badge.</param>
    /// <param name="over">How far the badge stands out of the element's corner, in canvas units.</param>
    public static ObjectBuilder Tracked(this ObjectBuilder element, TrackUIElement name, string icon = "sparkles", int over = 8) =>
        element.Tracked(out _, icon, over).Kept<TrackedElement>(tracked =>
            (tracked.Name, tracked.UpdateAfterRegister) = (name.ToString(), true));

    /// <summary>
    /// Marks the cell of a menu, which is named after the recipe or plan that it shows. The badge disappears once the player has
    /// seen it.
    /// </summary>
    /// <param name="badge">The badge that the cell already has, or null to add one.</param>
    public static ObjectBuilder TrackedCell(this ObjectBuilder cell, out TrackedElement tracked, SceneObject? badge = null)
    {
        // The badge stays within the cell, as the list would cut off what stands out.
        cell.Tracked(out tracked, badge is null ? "sparkles" : null, over: 0);
        var made = tracked;
        made.New ??= badge;
        made.New!.Add<NewTrackAnimation>(animation => animation.Element = made);
        return cell;
    }

    /// <param name="over">How far the badge stands out of the element's corner, in canvas units.</param>
    private static ObjectBuilder Tracked(this ObjectBuilder element, out TrackedElement tracked, string? icon, int over)
    {
        element.With(out tracked);
        var made = tracked;
        element.Element("Lit", part => part.Stretch(-3).Picture(Surfaces.Wanted).With<Group>().With<PulseAnimation>().Inactive().Aside()
            .Kept(built => made.Track = built));
        return icon is null ? element : element
            .Element("New", part => part.Pin(Anchor.TopRight, -over, -over, 34, 34).Picture(disc).Inactive().Aside()
                .Kept(built => made.New = built)
                .Element("Icon", sign => sign.Stretch(7).Icon(icon, Theme.Cream)));
    }

    /// <summary>Keeps a mark out of the layout of the element that it marks.</summary>
    private static ObjectBuilder Aside(this ObjectBuilder mark)
    {
        mark.Built.Rect().IgnoresLayout = true;
        return mark;
    }
}
