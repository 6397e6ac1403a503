using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Global.Network;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Mission.Quest;

public struct TaskProgress(string name, int have, int need)
{
    /// <summary>Name of what the task counts.</summary>
    public string name = name;
    public int have = have;
    public int need = need;

    public readonly bool IsComplete => have >= need;

    /// <summary>Whether the task is complete. Unlike <see cref="IsComplete"/>, false for a default value.</summary>
    public readonly bool IsDone => need > 0 && IsComplete;
}

/// <summary>A running or completed quest, of the local player or of the room.</summary>
[NetworkType(232)]
public sealed class Quest : IHaveId<string>, ISyncEntity, IPostInject
{
    /// <summary>Tag of the <see cref="QuestInfo"/>. Also the id of the quest.</summary>
    public string questInfoId = "";

    public bool completed;

    /// <summary>Progress of the tasks, by their names.</summary>
    public Dictionary<string, TaskProgress> progress = [];

    [Inject] private readonly IDatabaseManager databaseManager = null!;

    [NotSerialized, NonSerialized] private QuestInfo? info;

    public Quest()
    {
    }

    public Quest(string questInfoId) => this.questInfoId = questInfoId;

    public Quest(Quest other) => (questInfoId, completed, progress) = (other.questInfoId, other.completed, new(other.progress));

    public Quest Copy() => new(this);

    /// <summary>The definition of the quest; null if the content doesn't have it, as with quests of another version of the game.</summary>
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

    /// <summary>Finds the definition of the quest, and adds tasks that the saved quest doesn't have yet.</summary>
    public void PostInject()
    {
        info = databaseManager.FindInfo<QuestInfo>(questInfoId);
        foreach (var task in info?.Tasks ?? [])
            progress.TryAdd(task.Name, new(task.Name, 0, task.Value));
    }
}
