namespace Drelan.SelectiveStrings;

/// <summary>Content tags of the conditions that parts of the tutorial wait for.</summary>
public static class ScenarioElementName
{
    public const string None = "ScenarioElement/None";
    public const string MovePointFirst = "ScenarioElement/MovePointFirst";
    public const string Fight = "ScenarioElement/Fight";
    public const string Shoot = "ScenarioElement/Shoot";
    public const string Driving = "ScenarioElement/Driving";
    public const string WaitEnteringInCar = "ScenarioElement/WaitEnteringInCar";
    public const string WaitForSurvivalEnd = "ScenarioElement/WaitForSurvivalEnd";
}
