namespace Drelan.Kesh.Mission.Quest.Track;

/// <summary>On the badge of a recipe or a plan in a menu: takes it away once the player has had it before his eyes.</summary>
public sealed class NewTrackAnimation : Component
{
    /// <summary>Real seconds.</summary>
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
