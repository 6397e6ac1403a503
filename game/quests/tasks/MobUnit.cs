/*
 * Adds 1 to the progress for each mob event that names the task's creature and has the local
 * player as damage dealer.
 */
using Drelan.Kesh.Mission.MobManager;

namespace Drelan.Kesh.Mission.Quest.Task.task;

/// <summary>Counts the creatures that the local player kills.</summary>
public sealed class MobUnit : UnitAction
{
    public override bool IsNeedAction(Unit unit, Type? eventType) => Is<MobInfo>(unit);

    /// <summary>
    /// The id is turned into text to compare it with the dealer. Null data and other events leave
    /// the progress as it is.
    /// </summary>
    public override int Check(TaskUnit task, TaskProgress progress, object? data) =>
        data is MobEventParameters died && died.mobInfo.MobType == task.Name
        && died.damageContainer.DamageDealer == PlayersIdManager.GetLocalPlayerId().ToString()
            ? progress.have + 1
            : progress.have;
}
