namespace Drelan.Kesh.Mission.Building;

/// <summary>Runs the set-up of a placed building's parts, each time its object was created or has changed.</summary>
public sealed class InitableBuilding : Component
{
    private readonly List<Action> initActions = [];
    private bool isInit;

    /// <summary>Whether actions that are registered after the set-up run at once.</summary>
    public bool InitAtStart { get; set; } = true;

    public void Register(Action action)
    {
        if (isInit && InitAtStart)
            action();
        else
            initActions.Add(action);
    }

    public void Init()
    {
        foreach (var action in initActions.ToArray())
            action();
        isInit = true;
    }
}
