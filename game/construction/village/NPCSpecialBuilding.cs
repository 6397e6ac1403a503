using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.NPC;

namespace Drelan.Kesh.Mission.Building;

/// <summary>Makes a building a workshop of a specialist, who knows of it as long as it stands.</summary>
public sealed class NPCSpecialBuilding : Component, ISubBean
{
    [Inject] private readonly INPCSkillManager skillManager = null!;

    /// <summary>Whose workshop it is.</summary>
    public string NpcType { get; set; } = "";

    /// <summary>What it adds to his skill.</summary>
    public int SkillBonus { get; set; } = 1;

    /// <summary>Two workshops may not stand closer than the sum of theirs.</summary>
    public float LocalRadius { get; set; } = 1;

    /// <summary>It counts within the sum of its own and that of the workplace.</summary>
    public float GlobalRadius { get; set; } = 1;

    /// <summary>He can work there.</summary>
    public bool MainBuilding { get; set; } = true;

    /// <summary>Where he is at work; none takes the building's own place.</summary>
    public SceneObject? NpcPlace { get; set; }

    /// <summary>What is seen only once somebody works there.</summary>
    public IReadOnlyList<SceneObject> ActiveStateParts { get; set; } = [];

    public Transform NPCPlace => (NpcPlace ?? SceneObject).Transform;

    public int GetSkillBonus() => SkillBonus;

    public string GetNPCType() => NpcType;

    public float GetLocalRadius() => LocalRadius;

    public float GetGlobalRadius() => GlobalRadius;

    public bool IsMainBuilding() => MainBuilding;

    public void Activate()
    {
        foreach (var part in ActiveStateParts)
            part.SetActive(true);
    }

    protected override void OnStart()
    {
        SceneContext.Instance.InjectDependenciesTo(this);
        skillManager.RegisterBuilding(this);
    }

    /// <summary>Pieces come back from their pool.</summary>
    protected override void OnEnabled()
    {
        if (HasStarted)
            skillManager.RegisterBuilding(this);
    }

    protected override void OnDisabled()
    {
        if (HasStarted && skillManager.IsAlive())
            skillManager.UnregisterBuilding(this);
    }
}
