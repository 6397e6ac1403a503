using System.Numerics;
using Drelan.Kesh.Global.Analytics;
using Drelan.Kesh.Global.Tutorial.Steps;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Global.Tutorial;

public enum ScenarioType : byte
{
    None = 0,
    Tutorial = 1,
}

/// <summary>Groups of HUD elements that a lesson can hide.</summary>
public enum TutorialUiType
{
    None = 0,
    Menu = 1,
    Build = 2,
    Inventory = 3,
    Craft = 4,
    Emotions = 5,
    InApp = 6,
    Map = 7,
    Shop = 8,
}

/// <summary>A series of lessons.</summary>
public record Scenario(IReadOnlyList<TutorialScenarioElement> ScenarioElements)
{
    /// <summary>Whether this is the tutorial of the first game. Its progress is saved, and the player can skip it.</summary>
    public bool IsGameTutorial { get; init; }

    /// <summary>Whether to open the overlay again if the player has made no progress for a minute.</summary>
    public bool CanSkippedAfterTime { get; init; }

    /// <summary>Objects that stand in the world while the scenario runs.</summary>
    public IReadOnlyList<ScenarioPrefabContainer> ScenarioPrefabs { get; init; } = [];
}

/// <param name="ScenarioScene">Name of the scene with which the scenario starts.</param>
public sealed record TutorialScenario(string ScenarioScene, IReadOnlyList<TutorialScenarioElement> ScenarioElements)
    : Scenario(ScenarioElements);

/// <summary>A scenario that starts on request.</summary>
public sealed record CustomScenario(ScenarioType CustomScenarioType, IReadOnlyList<TutorialScenarioElement> ScenarioElements)
    : Scenario(ScenarioElements);

/// <param name="Rotation">Euler angles in degrees.</param>
/// <param name="OnPlayerPos">Whether to put the object where the player is, without rotation.</param>
public sealed record ScenarioPrefabContainer(
    Template Prefab, Vector3 Position = default, Vector3 Rotation = default, bool OnPlayerPos = false);

/// <summary>A lesson: what to point at, what to say, and the step that controls it.</summary>
/// <param name="TutorialStepKey">One of <see cref="SelectiveStrings.TutorialStepName"/>.</param>
public sealed record TutorialScenarioElement([property: SelectiveString("TutorialSteps")] string TutorialStepKey)
{
    public const string NoAgent = "None";

    /// <summary>Key of the agent whose control the player has to use.</summary>
    [SelectiveString("TutorialUIElements")]
    public string UIElementKey { get; init; } = NoAgent;

    public TutorialPointerType PointerType { get; init; }

    /// <summary>Text key of the lesson's text; empty for none.</summary>
    public string DescriptionKey { get; init; } = "";

    public AnalyticsEventType EndStepAnalyticsEvent { get; init; }

    public string EndStepAnalyticsValue { get; init; } = "";

    public AnalyticsEventType StartStepAnalyticsEvent { get; init; }

    public string StartStepAnalyticsValue { get; init; } = "";

    /// <summary>Whether to skip the lesson.</summary>
    public bool SkipStep { get; init; }

    /// <summary>Tag of the building that the lesson leads to. The lesson is skipped as soon as one stands, whoever has built it.</summary>
    public string BuildingType { get; init; } = "";

    /// <summary>
    /// Key of the earlier lesson that gives the player what this one needs, in case he loses it: for example the one in which he builds his
    /// bed. If empty, the tutorial goes on without it.
    /// </summary>
    public string BackTo { get; init; } = "";

    /// <summary>Whether a player who leaves the game in this lesson continues from an earlier one.</summary>
    public bool DontSaveStep { get; init; }

    public IReadOnlyList<TutorialUiType> DeactiveUiElements { get; init; } = [];

    public TutorialStep? Step { get; init; }

    /// <summary>Name of the quest event that ends the lesson instead of its agent.</summary>
    [SelectiveString("TutorialScenarioElementIdentificators")]
    public string WaitReleaseFromQuestIdentificator { get; init; } = ScenarioElementName.None;
}
