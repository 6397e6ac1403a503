namespace Drelan.Engine;

/// <summary>Code that belongs to a state. All animators of the graph share it, so it keeps nothing of its own.</summary>
public abstract class StateBehaviour
{
    public virtual void OnEnter(Animator animator, AnimatorState state) { }

    public virtual void OnExit(Animator animator, AnimatorState state) { }
}

/// <summary>Calls methods on the components of the animated object when the state begins and ends; no receiver is required.</summary>
public sealed class StateMessages(string? entered, string? left = null, object? argument = null) : StateBehaviour
{
    public override void OnEnter(Animator animator, AnimatorState state) => Tell(animator, entered);

    public override void OnExit(Animator animator, AnimatorState state) => Tell(animator, left);

    private void Tell(Animator animator, string? method)
    {
        if (method is not null)
            animator.SceneObject.Tell(method, argument);
    }
}
