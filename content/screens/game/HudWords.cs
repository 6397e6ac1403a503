using System.Numerics;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Mission.CommonGameUI;

namespace Drelan.Kesh.Content.Screens;

internal static class HudWords
{
    /// <summary>Says beside a sign what it means, when the player asks for that.</summary>
    public static ObjectBuilder Means(this ObjectBuilder sign, HudParts parts, string key, Vector2 anchor, float x, float y, float width = 150) =>
        sign.Element("Meaning", word => word.Word(anchor, x, y, width, key).Kept(parts.Meanings.Words.Add)
            .Kept(built => new ObjectBuilder(built.Find("Text")!).Translated()));

    /// <summary>A word over the world, not seen yet.</summary>
    public static ObjectBuilder Word(this ObjectBuilder word, Vector2 anchor, float x, float y, float width, string text) => word
        .Pin(anchor, x, y, width, 34).Picture(new BoxSprite(Dyes.Soot.WithAlpha(0.85f), 8)).Inactive()
        .Element("Text", part => part.Stretch(new Padding(5, 0, 5, 0)).Bold(text, 20, Dyes.Cream, Anchor.Centre).Shrinks());
}
