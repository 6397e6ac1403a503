using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Localization;

namespace Drelan.Kesh.Content.Screens;

/// <summary>Builder methods that the game's screens share.</summary>
internal static class ScreenExtensions
{
    /// <summary>Shows the text of the element or of its button in the player's language. The text must be a key.</summary>
    public static ObjectBuilder Translated(this ObjectBuilder element)
    {
        var label = element.Built.Get<Label>() ?? element.Built.Get<Button>()?.Caption();
        label?.SceneObject.Add<LocalizedText>();
        return element;
    }

    /// <summary>Returns a component of a template's model, for pools that make copies of it.</summary>
    public static T ModelOf<T>(this SceneObject near, string template) where T : Component =>
        near.Engine.Templates[template].Model.Get<T>()!;
}
