using System.Numerics;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Mission.CommonGameUI;

namespace Drelan.Kesh.Content.Screens;

internal static class HudExtensions
{
    /// <summary>Adds a word beside a sign that tells what the sign means. It is shown when the player asks for meanings.</summary>
    public static ObjectBuilder Means(
        this ObjectBuilder sign, HudParts parts, string key, Vector2 anchor, float x, float y, float width = 150) =>
        sign.Element("Meaning", word => word.Word(anchor, x, y, width, key).Kept(parts.Legend.Words.Add)
            .Kept(built => new ObjectBuilder(built.Find("Text")!).Translated()));

    /// <summary>Turns the element into a word over the world, hidden at first.</summary>
    public static ObjectBuilder Word(this ObjectBuilder word, Vector2 anchor, float x, float y, float width, string text) => word
        .Pin(anchor, x, y, width, 34).Picture(new BoxSprite(Theme.Soot.WithAlpha(0.85f), 8)).Inactive()
        .Element("Text", part => part.Stretch(new Padding(5, 0, 5, 0)).Bold(text, 20, Theme.Cream, Anchor.Centre).Shrinks());
}
