using Drelan.Bindwell.Core;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.Building;

/// <summary>On a piece that one of the village's specialists works with.</summary>
public sealed class NPCSpecialBuilding : Component, ISubBean
{
    [SelectiveString("SpecialistNPCTypes")]
    public string? NpcType { get; set; }

    public int SkillBonus { get; set; } = 1;

    /// <summary>Two workshop pieces stand at least the sum of these apart, in metres.</summary>
    public float LocalRadius { get; set; } = 1;

    /// <summary>How far around a main workshop others count for its specialist, in metres.</summary>
    public float GlobalRadius { get; set; } = 1;

    /// <summary>The specialist may settle here.</summary>
    public bool MainBuilding { get; set; } = true;

    /// <summary>Where he works.</summary>
    public SceneObject? NPCPlace { get; set; }

    /// <summary>What is only seen when he is at work.</summary>
    public IReadOnlyList<SceneObject> ActiveStateParts { get; set; } = [];

    public int GetSkillBonus() => SkillBonus;

    public string? GetNPCType() => NpcType;

    public float GetLocalRadius() => LocalRadius;

    public float GetGlobalRadius() => GlobalRadius;

    public bool IsMainBuilding() => MainBuilding;

    public void Activate()
    {
        foreach (var part in ActiveStateParts)
            part.SetActive(true);
    }

    protected override void OnStart() => SceneContext.Instance.InjectDependenciesTo(this);
}
