namespace Drelan.Engine;

/// <summary>Plays all animators of a game: once a frame after updates and routines, or in physics steps.</summary>
public sealed class Animation(GameEngine engine) : EngineModule(engine)
{
    private readonly List<Animator> animators = [];
    private readonly List<Puppet> puppets = [];
    private int next;

    public override void StepPhysics(float seconds) =>
        ForEach(static (animator, seconds) => animator.PlayPhysicsStep(seconds), seconds, inPhysicsSteps: true);

    public override void Animate()
    {
        ForEach(static (animator, share) => animator.ShowBetweenSteps(share), Engine.Clock.BetweenSteps, inPhysicsSteps: true);
        ForEach(static (animator, seconds) => animator.Update(seconds), Engine.Clock.Delta, inPhysicsSteps: false);
    }

    /// <summary>Builds the meshes of figures whose pieces or detail have changed. A game without a window needs no meshes.</summary>
    public override void Draw()
    {
        if (Engine.Options.Headless || puppets.Count == 0)
            return;
        var detail = Renderer.Of(Engine).Quality.FigureDetail;
        foreach (var puppet in puppets)
            puppet.Dress(detail);
    }

    private void ForEach(Action<Animator, float> play, float value, bool inPhysicsSteps)
    {
        // Clip events call game code, which may add and remove animators during this loop.
        for (next = 0; next < animators.Count;)
        {
            var animator = animators[next++];
            if (animator.InPhysicsSteps != inPhysicsSteps)
                continue;
            try
            {
                play(animator, value);
            }
            catch (Exception exception)
            {
                Engine.Log.Fault(animator, exception);
            }
        }
    }

    internal void Add(Puppet puppet) => puppets.Add(puppet);

    internal void Remove(Puppet puppet) => puppets.Remove(puppet);

    internal void Add(Animator animator) => animators.Add(animator);

    internal void Remove(Animator animator)
    {
        var index = animators.IndexOf(animator);
        if (index < 0)
            return;
        animators.RemoveAt(index);
        if (index < next)
            next--;
    }
}
