using System.Numerics;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Mission.CommonGameUI.Announcements;
using Regex = System.Text.RegularExpressions.Regex;

namespace Drelan.Kesh.Tests.Screens;

/// <summary>Finds what players would call broken about the texts on the screen.</summary>
internal sealed class TextLayoutChecker(GameEngine engine, ILocalizationManager texts)
{
    /// <summary>Pixels that players don't notice.</summary>
    private const float Slack = 3;

    public IEnumerable<string> Find()
    {
        var seen = engine.Scenes.Open
            .Append(engine.Scenes.Persistent)
            .SelectMany(scene => scene.Roots)
            .Where(root => root.Get<Canvas>() is not null)
            .SelectMany(root => root.AllBelow<Label>()).Where(IsSeen).Select(label => (Label: label, Place: PlaceOf(label))).ToArray();
        var icons = engine.Scenes.Open.SelectMany(scene => scene.Roots).SelectMany(root => root.AllBelow<Image>())
            .Where(image => image is { IsActive: true, Color.A: > 0.1f, Sprite: IconSprite }).ToArray();
        foreach (var (index, (label, place)) in seen.Index())
        {
            // Numbers may lie on the pictures of items, as they have an outline for that.
            if (label.Outline == 0 && icons.FirstOrDefault(icon => icon.SceneObject.Parent == label.SceneObject.Parent
                && icon.RectTransform.ScreenRect.Shrink(Slack).Cut(place) is { IsEmpty: false }) is { } covered)
                yield return $"on the icon {covered.SceneObject.Name}: {PathOf(label)} '{label.Text}'";
            if (FaultOf(label, place) is { } found)
                yield return $"{found}: {PathOf(label)} '{label.Text}'";
            foreach (var (other, otherPlace) in seen[(index + 1)..])
                if (!FliesBy(label) && !FliesBy(other) && place.Shrink(Slack).Cut(otherPlace.Shrink(Slack)) is { IsEmpty: false })
                    yield return $"on '{other.Text}': {PathOf(label)} '{label.Text}'";
        }
    }

    /// <summary>Returns where the letters of a label are in the window, from their baseline to the top of capitals.</summary>
    private static Rect PlaceOf(Label label)
    {
        const float Capital = 0.7f;
        var (rect, area) = (label.RectTransform, label.RectTransform.ScreenRect);
        var (lines, size) = label.LayInto(rect.Size);
        var scale = rect.ToWorld(Vector3.UnitX).X - rect.ToWorld(default).X;
        var (step, letters) = (label.LineHeight * size / label.Size * scale, size * scale * Capital);
        var width = IsCut(label, lines) ? area.Width : lines.Width * size * scale;
        return new(
            area.Left + (area.Width - width) * label.AlignXOf(lines),
            area.Bottom + (area.Height - step * lines.Lines.Count) * label.Align.Y + (step - letters) / 2,
            width, step * (lines.Lines.Count - 1) + letters);
    }

    /// <summary>Whether a label belongs to a floating message, which covers everything for a moment and then disappears.</summary>
    private static bool FliesBy(Label label) => label.SceneObject.GetAbove<TextAnnouncement>() is not null;

    private static bool IsCut(Label label, TextLayout lines) =>
        label is { Overflow: Overflow.Cut, Wraps: false } && lines.Width * label.Size > label.RectTransform.Width + 1;

    private string? FaultOf(Label label, Rect place)
    {
        var (lines, screen) = (label.LayInto(label.RectTransform.Size).Lines, engine.Module<Screen>());
        if (IsCut(label, lines) || lines.TearsWords)
            return "cut";
        if (lines.Glyphs.Exists(glyph => glyph.Index == 0))
            return "without its signs";
        if (!Holds(new(0, 0, screen.Width, screen.Height), place))
            return "outside the window";
        if (SurfaceOf(label.SceneObject) is { } surface && !Holds(surface, place))
            return "outside its surface";
        return label.Text.Contains("{0}") || label.Text.Contains('~') ? "not filled in"
            : texts.TryTranslate(label.Text, label.Text) != label.Text || IsKey(label.Text) ? "not translated"
            : null;
    }

    /// <summary>
    /// Whether a text looks like a key without a translation, such as "NO QUESTS" or "Quest/Bonfire". Only Russian texts show it, as they
    /// have no Latin words in capitals.
    /// </summary>
    private bool IsKey(string text) =>
        texts.GetCurrentLanguageType() == LanguageType.Ru && Regex.IsMatch(text, "[A-Z]{3}|[A-Za-z][_/][A-Za-z]");

    /// <summary>Returns the place of the nearest element behind a text that has edges, or null.</summary>
    private static Rect? SurfaceOf(SceneObject? element)
    {
        for (; element is not null; element = element.Parent)
            if (element.ComponentList.OfType<Image>().Any(image => image.IsActive && image.Color.A > 0.3f))
                return element.Rect().ScreenRect;
        return null;
    }

    private bool IsSeen(Label label)
    {
        if (label.Text.Trim().Length == 0 || label.Color.A < 0.1f || !label.IsActive || label.Field is not null)
            return false;
        var place = PlaceOf(label);
        for (var above = label.SceneObject; above is not null; above = above.Parent)
            if (above.Get<Group>() is { Alpha: < 0.1f } || above.Get<Canvas>() is { Enabled: false }
                || above.Get<Mask>() is { IsActive: true } && !Holds(above.Rect().ScreenRect, place))
                return false;
        // An element above the label hides it, unless the player can see through it.
        foreach (var hit in engine.Module<UserInterface>().ElementsAt(place.Centre))
            if (IsWithin(label.SceneObject, hit) || !IsAbove(hit, label.SceneObject))
                return true;
            else if (hit.Get<Image>() is { Color.A: > 0.3f })
                return false;
        return true;
    }

    private static bool Holds(Rect outer, Rect inner) =>
        inner.Left >= outer.Left - Slack
            && inner.Right <= outer.Right + Slack
            && inner.Bottom >= outer.Bottom - Slack
            && inner.Top <= outer.Top + Slack;

    private static bool IsWithin(SceneObject element, SceneObject around) =>
        element == around || element.Parent is { } parent && IsWithin(parent, around);

    /// <summary>Whether the first element is drawn after the second one.</summary>
    private static bool IsAbove(SceneObject one, SceneObject other)
    {
        var (first, second) = (Ancestry(one), Ancestry(other));
        var fork = first.Zip(second).TakeWhile(pair => pair.First == pair.Second).Count();
        return fork > 0 && fork < first.Count && fork < second.Count
            && first[fork].Parent!.Children.ToList().IndexOf(first[fork]) > second[fork].Parent!.Children.ToList().IndexOf(second[fork]);
    }

    private static List<SceneObject> Ancestry(SceneObject element)
    {
        List<SceneObject> line = element.Parent is { } parent ? Ancestry(parent) : [];
        line.Add(element);
        return line;
    }

    private static string PathOf(Label label) => string.Join('/', Ancestry(label.SceneObject).Skip(1).Select(element => element.Name));
}
