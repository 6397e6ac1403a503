using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Global.Network;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Mission.Quest;

/// <summary>How far one task has got.</summary>
public struct TaskProgress(string name, int have, int need)
{
    /// <summary>What the task counts.</summary>
    public string name = name;
    public int have = have;
    public int need = need;

    public readonly bool IsComplete => have >= need;

    /// <summary>It was counted, and there is enough.</summary>
    public readonly bool IsDone => need > 0 && IsComplete;
}

/// <summary>A quest that runs or has been done: this player's own, or the room's.</summary>
[NetworkType(232)]
public sealed class Quest : IHaveId<string>, ISyncEntity, IPostInject
{
    /// <summary>Tag of its <see cref="QuestInfo"/>, and its id.</summary>
    public string questInfoId = "";

    public bool completed;

    /// <summary>By the names of the tasks.</summary>
    public Dictionary<string, TaskProgress> progress = [];

    [Inject] private readonly IDatabaseManager databaseManager = null!;

    [NotSerialized, NonSerialized] private QuestInfo? info;

    public Quest()
    {
    }

    public Quest(string questInfoId) => this.questInfoId = questInfoId;

    public Quest(Quest other) => (questInfoId, completed, progress) = (other.questInfoId, other.completed, new(other.progress));

    public Quest Copy() => new(this);

    /// <summary>None for a quest that the content does not have, as one of an older or newer game.</summary>
    public QuestInfo? GetInfo() => info;

    public string GetId() => questInfoId;

    public void SetId(string id) => questInfoId = id;

    public bool IsVoid() => false;

    public bool IsPrefSave() => true;

    public void SetProgressCompleted()
    {
        foreach (var (name, task) in progress.ToArray())
            progress[name] = task with { have = task.need };
    }

    /// <summary>Finds its content, and adds the tasks it does not have yet.</summary>
    public void PostInject()
    {
        info = databaseManager.IsInfoType(questInfoId, typeof(QuestInfo)) ? databaseManager.GetInfo<QuestInfo>(questInfoId) : null;
        foreach (var task in info?.Tasks ?? [])
            progress.TryAdd(task.Name, new(task.Name, 0, task.Value));
    }
}
