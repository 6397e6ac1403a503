namespace Drelan.Kesh.Content;

/// <summary>
/// Lies over the scenery like a painted curtain until all that is in view can be drawn, and then fades. Shapes are still being built
/// when the first picture is shown, which takes seconds on a slow machine.
/// </summary>
internal sealed class SceneryCover : Component
{
    /// <summary>Seconds until the picture has faded.</summary>
    private const float Fading = 0.4f;

    private Group group = null!;
    private bool isComplete;

    protected override void OnEnabled()
    {
        group = SceneObject.Get<Group>() ?? SceneObject.Add<Group>();
        Engine.Module<Presenter>().Shown += Look;
        // The first picture of the game comes sooner without the scenery. When the player comes back from a world, the loading screen hides
        // the menu until it is complete.
        Renderer.Of(Engine).IsCovered = !Engine.IsCurtainDrawn;
    }

    protected override void OnDisabled()
    {
        Engine.Module<Presenter>().Shown -= Look;
        Renderer.Of(Engine).IsCovered = false;
    }

    protected override void OnUpdate()
    {
        if (!isComplete)
            return;
        // Behind the loading screen, nobody sees it fade.
        group.Alpha = Engine.IsCurtainDrawn ? 0 : group.Alpha - Engine.Clock.UnscaledDelta / Fading;
        if (group.Alpha <= 0)
            SceneObject.SetActive(false);
    }

    private void Look()
    {
        var renderer = Renderer.Of(Engine);
        isComplete |= renderer is { IsCovered: false, IsComplete: true };
        renderer.IsCovered = false;
    }
}
