using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Localization;

namespace Drelan.Kesh.Global.Tutorial;

/// <summary>The text of a lesson: a short story and, below it, what to do, with the keys drawn as keycaps.</summary>
public sealed class LessonBubble : Component, IBean, IPostResolved
{
    /// <summary>Width in canvas units. Long instructions widen the bubble.</summary>
    public const float Width = 500;

    /// <summary>The characters between a key and its action. French has a no-break space before the colon.</summary>
    private static readonly char[] aroundActions = [' ', '\u00A0', ':', '：'];

    [Inject] private readonly ILocalizationManager localizationManager = null!;

    private (string? Text, string? Key) said;

    public Label Tale { get; set; } = null!;

    /// <summary>Parent of the keys and instructions, which stand side by side.</summary>
    public SceneObject Actions { get; set; } = null!;

    /// <summary>Returns the player's keys for a text key, in the order in which the text names them.</summary>
    public Func<string, IReadOnlyList<string>> KeysOf { get; set; } = static _ => [];

    /// <summary>Returns pictures of the on-screen controls that do the same as the keys from <see cref="KeysOf"/>.</summary>
    public Func<string, IReadOnlyList<Sprite>> ControlsOf { get; set; } = static _ => [];

    public void PostResolved() =>
        localizationManager.AddListener<LanguageChangedEvent>(_ => SayAgain(), EventContextType.Scene);

    /// <param name="text">Text key. The second line is like "{0}: walk", or a single sentence.</param>
    /// <param name="key">Replaces the first key from <see cref="KeysOf"/>; null keeps that.</param>
    public void Say(string text, string? key = null)
    {
        if (said == (text, key))
            return;
        said = (text, key);
        var lines = localizationManager.Translate(text).Split("\\n", 2);
        if (lines.Length < 2)
            lines = lines[0].Split('\n', 2);
        Tale.Text = lines[0];
        for (var i = Actions.Children.Count - 1; i >= 0; i--)
            Actions.Children[i].DestroyNow();
        Actions.SetActive(lines.Length > 1);
        if (lines.Length > 1 && Engine.Module<InputDevices>().UsesFingers)
            Write(lines[1], ControlsOf(text), static (row, control) => row.Element("Control", part => part.Control(control, 48)));
        else if (lines.Length > 1)
            Write(lines[1], key is null ? KeysOf(text) : [key, .. KeysOf(text).Skip(1)], Caps);
        WidenForDeeds();
    }

    protected override void OnEnabled()
    {
        Engine.Module<InputDevices>().FingersChanged += SayAgain;
        SayAgain();
    }

    protected override void OnDisabled() => Engine.Module<InputDevices>().FingersChanged -= SayAgain;

    private void SayAgain()
    {
        if (said is not ({ } text, var key))
            return;
        said = default;
        Say(text, key);
    }

    /// <summary>Widens the bubble for long instructions, whose length depends on the language.</summary>
    private void WidenForDeeds()
    {
        var (rect, padding) = (SceneObject.Rect(), SceneObject.Get<ListLayout>()!.Padding);
        rect.SizeDelta = rect.SizeDelta with { X = Math.Max(Width, Actions.Get<ListLayout>()!.WantedWidth + padding.Width) };
    }

    /// <summary>Writes the instructions. Keys or controls without a placeholder in the line are drawn behind it.</summary>
    private void Write<T>(string line, IReadOnlyList<T> keys, Action<ObjectBuilder, T> draw)
    {
        var row = new ObjectBuilder(Actions);
        if (!line.Contains("{0}", StringComparison.Ordinal))
            row.Element("Deed", text => Deed(text, line));
        for (var i = 0; i < keys.Count; i++)
        {
            var start = line.IndexOf($"{{{i}}}", StringComparison.Ordinal);
            draw(row, keys[i]);
            if (start < 0)
                continue;
            var next = line.IndexOf($"{{{i + 1}}}", StringComparison.Ordinal);
            var deed = line[(start + 3)..(next < 0 ? line.Length : next)].Trim(aroundActions);
            row.Element($"Deed {i}", text => Deed(text, deed));
        }
    }

    private static void Caps(ObjectBuilder row, string keys)
    {
        foreach (var key in keys.Split(KeyHints.Or))
            row.Element(key, part => part.Cap(key, 44));
    }

    private static void Deed(ObjectBuilder text, string deed) => text.Size(0, 40).Fits(Fit.Width).Bold(deed, 28);
}
