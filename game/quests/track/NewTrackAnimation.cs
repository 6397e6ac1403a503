namespace Drelan.Kesh.Mission.Quest.Track;

/// <summary>Removes the badge of a new recipe or plan once the player has seen it for long enough.</summary>
public sealed class NewTrackAnimation : Component
{
    /// <summary>Seconds for which the badge must be visible, in real time.</summary>
    private const float TimeToSee = 2.5f;

    private float seen;

    public TrackedElement Element { get; set; } = null!;

    protected override void OnEnabled() => seen = 0;

    protected override void OnUpdate()
    {
        if (Element.IsVisible && (seen += Engine.Clock.UnscaledDelta) >= TimeToSee)
            AnimationEnd();
    }

    private void AnimationEnd()
    {
        Element.TellSeen();
        SceneObject.SetActive(false);
    }
}
