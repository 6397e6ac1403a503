using System.Numerics;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Global.Tutorial;

/// <summary>Points at what a lesson speaks of: a dark cover with a hole, a beating frame, a few words, an arrow.</summary>
public interface ITutorialView : IView
{
    void ToggleDescription(bool status);

    void TogglePointer(bool status);

    /// <summary>Chooses how to point, and at what. Ends what <see cref="SetFullscreenTapArea"/> has begun.</summary>
    void SetPointerArea(RectTransform? target, TutorialPointerType pointerType);

    /// <summary>Points in another way at the same target.</summary>
    void SetPointerArea(TutorialPointerType pointerType);

    /// <param name="description">A text key: a tale, and on a second line what to do, with the player's real keys.</param>
    /// <param name="key">The key that does it now, where that changes.</param>
    void SetAreaDescription(string description, string? key = null);

    void ToggleGameTutorialSkipButton(bool status);

    TutorialPointer? GetCurrentPointer();

    TutorialPointerType GetLastPointerType();

    /// <summary>Whether something is said.</summary>
    bool GetToggleStatus();

    /// <summary>Leads the eye from there to the target, with a shower of small arrows.</summary>
    void ShowHintArrows(Vector2 startPos);

    void HideHintArrows();

    /// <summary>Whether all but one button is dark now, and out of reach for pointers.</summary>
    bool IsCovering();

    /// <summary>The next tap anywhere closes it and ends the lesson.</summary>
    void SetFullscreenTapArea();

    /// <summary>What it points at now.</summary>
    SceneObject? GetLastTargetTransform();

    /// <summary>Called when it closes, until it points at something else.</summary>
    void SetCloseCallback(Action? callback);
}
