namespace Drelan.Kesh.Tests.Engine;

/// <summary>Writes down each of its hooks that the engine calls.</summary>
public class Teller : Component
{
    private List<string> told = [];

    public Action<string>? Then { get; set; }

    public static Action<Teller> To(List<string> told, Action<string>? then = null) => teller => (teller.told, teller.Then) = (told, then);

    protected override void OnCreated() => Tell("created");

    protected override void OnEnabled() => Tell("enabled");

    protected override void OnStart() => Tell("start");

    protected override void OnPhysicsStep() => Tell("physics");

    protected override void OnUpdate() => Tell("update");

    protected override void OnLateUpdate() => Tell("late");

    protected override void OnDisabled() => Tell("disabled");

    protected override void OnDestroyed() => Tell("destroyed");

    private void Tell(string hook)
    {
        told.Add($"{SceneObject.Name} {hook}");
        Then?.Invoke(hook);
    }
}
