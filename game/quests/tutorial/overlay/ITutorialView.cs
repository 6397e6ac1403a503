using System.Numerics;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Global.Tutorial;

/// <summary>
/// The overlay of the tutorial. Points at the subject of a lesson with a dark cover, a pulsing frame, a text and an arrow.
/// </summary>
public interface ITutorialView : IView
{
    void ToggleDescription(bool status);

    void TogglePointer(bool status);

    /// <summary>Sets what to point at, and how. Ends the effect of <see cref="SetFullscreenTapArea"/>.</summary>
    void SetPointerArea(RectTransform? target, TutorialPointerType pointerType);

    /// <summary>Points at the same target in another way.</summary>
    void SetPointerArea(TutorialPointerType pointerType);

    /// <param name="description">
    /// Text key. The first line tells a story, the second one says what to do, with the player's actual keys.
    /// </param>
    /// <param name="key">The current key for the action, if it can change; otherwise null.</param>
    void SetAreaDescription(string description, string? key = null);

    void ToggleGameTutorialSkipButton(bool status);

    TutorialPointer? GetCurrentPointer();

    TutorialPointerType GetLastPointerType();

    /// <summary>Whether a text is shown.</summary>
    bool GetToggleStatus();

    /// <summary>
    /// Shows small arrows that fly from a point to the target. After <see cref="SetFullscreenTapArea"/>, ends the lesson instead.
    /// </summary>
    void ShowHintArrows(Vector2 startPos);

    void HideHintArrows();

    /// <summary>Whether the whole screen except for one button is dark, and can't be clicked.</summary>
    bool IsCovering();

    /// <summary>Lets the next tap anywhere close the overlay and end the lesson.</summary>
    void SetFullscreenTapArea();

    /// <summary>The element that the overlay points at, or null.</summary>
    SceneObject? GetLastTargetTransform();

    /// <summary>Sets a function to call when the overlay closes. Removed when the overlay points at something else.</summary>
    void SetCloseCallback(Action? callback);
}
