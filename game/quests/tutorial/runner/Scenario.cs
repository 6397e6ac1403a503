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

/// <summary>Groups of the HUD that a lesson can hide.</summary>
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

/// <summary>Elements that run one after the other.</summary>
public record Scenario(IReadOnlyList<TutorialScenarioElement> ScenarioElements)
{
    /// <summary>The lessons of the first game: how far they have got is saved, and they can be skipped.</summary>
    public bool IsGameTutorial { get; init; }

    /// <summary>Opens the overlay again for who has not moved on for a minute.</summary>
    public bool CanSkippedAfterTime { get; init; }

    /// <summary>What stands in the world while it runs.</summary>
    public IReadOnlyList<ScenarioPrefabContainer> ScenarioPrefabs { get; init; } = [];
}

/// <param name="ScenarioScene">It starts with this scene.</param>
public sealed record TutorialScenario(string ScenarioScene, IReadOnlyList<TutorialScenarioElement> ScenarioElements) : Scenario(ScenarioElements);

/// <summary>Starts when somebody asks for it.</summary>
public sealed record CustomScenario(ScenarioType CustomScenarioType, IReadOnlyList<TutorialScenarioElement> ScenarioElements)
    : Scenario(ScenarioElements);

/// <param name="Rotation">Euler angles in degrees.</param>
/// <param name="OnPlayerPos">Puts it where the player is, turned as its template is.</param>
public sealed record ScenarioPrefabContainer(Template Prefab, Vector3 Position = default, Vector3 Rotation = default, bool OnPlayerPos = false);

/// <summary>One lesson: what is pointed at, what is said, and the script that watches over it.</summary>
/// <param name="TutorialStepKey">One of <see cref="SelectiveStrings.TutorialStepName"/>.</param>
public sealed record TutorialScenarioElement(string TutorialStepKey)
{
    public const string NoAgent = "None";

    /// <summary>Key of the agent whose control the player has to use.</summary>
    public string UIElementKey { get; init; } = NoAgent;

    public TutorialPointerType PointerType { get; init; }

    /// <summary>Text key of what is said; nothing is said without one.</summary>
    public string DescriptionKey { get; init; } = "";

    public AnalyticsEventType EndStepAnalyticsEvent { get; init; }

    public string EndStepAnalyticsValue { get; init; } = "";

    public AnalyticsEventType StartStepAnalyticsEvent { get; init; }

    public string StartStepAnalyticsValue { get; init; } = "";

    /// <summary>It is passed over.</summary>
    public bool SkipStep { get; init; }

    /// <summary>Tag of the building that it leads to. It is passed over as soon as one stands, whoever has put it up.</summary>
    public string BuildingType { get; init; } = "";

    /// <summary>Who leaves here begins again at an earlier element.</summary>
    public bool DontSaveStep { get; init; }

    public IReadOnlyList<TutorialUiType> DeactiveUiElements { get; init; } = [];

    public TutorialStep? Step { get; init; }

    /// <summary>A quest ends it, not its agent.</summary>
    public string WaitReleaseFromQuestIdentificator { get; init; } = ScenarioElementName.None;
}
