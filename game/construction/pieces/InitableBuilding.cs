namespace Drelan.Kesh.Mission.Building;

/// <summary>Sets the parts of a placed building up, each time the registry has made its piece.</summary>
public sealed class InitableBuilding : Component
{
    private readonly List<Action> initActions = [];
    private bool isInit;

    /// <summary>Who comes late is set up at once.</summary>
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
