namespace Drelan.Engine;

/// <summary>
/// Code that runs when a state begins or ends. All animators of a graph share it, so it must not keep data of a single animator.
/// </summary>
public abstract class StateBehaviour
{
    public virtual void OnEnter(Animator animator, AnimatorState state) { }

    public virtual void OnExit(Animator animator, AnimatorState state) { }
}

/// <summary>
/// Calls methods by name on the components of the animated object when the state begins and ends. No component needs to have them.
/// </summary>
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
