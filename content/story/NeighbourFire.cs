using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.SlowUpdate;
using Drelan.Kesh.Mission.NPC;

namespace Drelan.Kesh.Content.Story;

/// <summary>Lets the fire of a camp burn until its villager moves to the players' village.</summary>
public sealed class NeighbourFire : Component
{
    private readonly SlowUpdateProc check;
    private INPCManager villagers = null!;
    private string villager = "";

    public NeighbourFire() => check = new(Check, 1);

    public SceneObject Flames { get; set; } = null!;

    /// <summary>The smoke over the woods. Does not play by itself.</summary>
    public ParticleEmitter Smoke { get; set; } = null!;

    protected override void OnStart() =>
        (villagers, villager) = (SceneContext.Instance.GetBean<INPCManager>(), SceneObject.GetBelow<NPCSpawner>()!.NPCType);

    protected override void OnUpdate() => check.ProceedOnFixedUpdate();

    private void Check()
    {
        var burns = !villagers.IsInvited(villager);
        Flames.SetActive(burns);
        if (burns && !Smoke.IsPlaying)
            Smoke.Play(Smoke.Kind.Life.Most);
        else if (!burns)
            Smoke.Stop();
    }
}
