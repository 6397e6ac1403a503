using Drelan.Kesh.Mission.NPC;

namespace Drelan.Kesh.Mission.Quest.Task.task;

/// <summary>Checks the level of a neighbour. It is 0 while he is not at work.</summary>
public sealed class NPCUnit : UnitAction
{
    public override bool IsNeedAction(Unit unit, Type? eventType) => Is<NPCInfo>(unit);

    public override int Check(TaskUnit task, TaskProgress progress, object? data) =>
        NpcSkillManager.IsSpecialistActive(task.Name) ? NpcSkillManager.GetActualNPCLevel(task.Name) : 0;
}
