using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Mission.Quest.Track;

namespace Drelan.Kesh.Content.Screens;

/// <summary>Lets the quest tracker light an element, and badge it as new.</summary>
internal static class TrackWords
{
    private static readonly Sprite disc = new Stacked(new BoxSprite(Dyes.Honey, 20), new Inset(2.5f, new BoxSprite(Dyes.Red, 20)));

    /// <param name="icon">What the badge shows.</param>
    /// <param name="over">How far the badge stands out of the corner.</param>
    public static ObjectBuilder Tracked(this ObjectBuilder element, TrackUIElement name, string icon = "sparkles", int over = 8) =>
        element.Tracked(out _, icon, over).Kept<TrackedElement>(tracked => (tracked.Name, tracked.UpdateAfterRegister) = (name.ToString(), true));

    /// <summary>For cells of menus, which are named after the recipe or plan that they show. The badge goes once it has been seen.</summary>
    /// <param name="badge">None makes one.</param>
    public static ObjectBuilder TrackedCell(this ObjectBuilder cell, out TrackedElement tracked, SceneObject? badge = null)
    {
        // Its list would cut off what stands out of it.
        cell.Tracked(out tracked, badge is null ? "sparkles" : null, over: 0);
        var made = tracked;
        made.New ??= badge;
        made.New!.Add<NewTrackAnimation>(animation => animation.Element = made);
        return cell;
    }

    /// <param name="over">How far the badge stands out of the corner.</param>
    private static ObjectBuilder Tracked(this ObjectBuilder element, out TrackedElement tracked, string? icon, int over)
    {
        element.With(out tracked);
        var made = tracked;
        element.Element("Lit", part => part.Stretch(-3).Picture(Looks.Wanted).With<Group>().With<Beat>().Inactive().Aside().Kept(built => made.Track = built));
        return icon is null ? element : element
            .Element("New", part => part.Pin(Anchor.TopRight, -over, -over, 34, 34).Picture(disc).Inactive().Aside().Kept(built => made.New = built)
                .Element("Icon", sign => sign.Stretch(7).Icon(icon, Dyes.Cream)));
    }

    /// <summary>Takes no part in the layout of what it marks.</summary>
    private static ObjectBuilder Aside(this ObjectBuilder mark)
    {
        mark.Built.Rect().IgnoresLayout = true;
        return mark;
    }
}
