using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.NPC;

namespace Drelan.Kesh.Mission.Building;

/// <summary>Makes a building the workshop of a specialist. Registered with the skill manager while the building stands.</summary>
public sealed class NPCSpecialBuilding : Component, ISubBean
{
    [Inject] private readonly INPCSkillManager skillManager = null!;

    /// <summary>Type of the specialist who uses the workshop.</summary>
    [SelectiveString("SpecialistNPCTypes")]
    public string NpcType { get; set; } = "";

    /// <summary>What the workshop adds to the skill of the specialist.</summary>
    public int SkillBonus { get; set; } = 1;

    /// <summary>Two workshops must not stand closer than the sum of their local radii, in metres.</summary>
    public float LocalRadius { get; set; } = 1;

    /// <summary>The bonus of a workshop counts within the sum of its own global radius and that of the workplace, in metres.</summary>
    public float GlobalRadius { get; set; } = 1;

    /// <summary>Whether the specialist can work at this building.</summary>
    public bool MainBuilding { get; set; } = true;

    /// <summary>Where the specialist stands at work; null for the place of the building.</summary>
    public SceneObject? NpcPlace { get; set; }

    /// <summary>Parts that are shown only once somebody works in the workshop.</summary>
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

    /// <summary>Pieces are reused from a pool. They must register again, and nobody has worked in the new workshop yet.</summary>
    protected override void OnEnabled()
    {
        if (!HasStarted)
            return;
        foreach (var part in ActiveStateParts)
            part.SetActive(false);
        skillManager.RegisterBuilding(this);
    }

    protected override void OnDisabled()
    {
        if (HasStarted && skillManager.IsAlive())
            skillManager.UnregisterBuilding(this);
    }
}
