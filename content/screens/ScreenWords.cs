using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Localization;

namespace Drelan.Kesh.Content.Screens;

/// <summary>Words that the game's screens share.</summary>
internal static class ScreenWords
{
    /// <summary>Takes the text that the element or its button has as a key, and shows it in the player's language.</summary>
    public static ObjectBuilder Translated(this ObjectBuilder element)
    {
        var label = element.Built.Get<Label>() ?? element.Built.Get<Button>()?.Caption();
        label?.SceneObject.Add<LocalizedText>();
        return element;
    }

    /// <summary>The component of a template, for those that take instances of it from a pool.</summary>
    public static T ModelOf<T>(this SceneObject near, string template) where T : Component => near.Engine.Templates[template].Model.Get<T>()!;
}
