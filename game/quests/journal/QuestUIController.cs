using Drelan.Bindwell.Core;
using Drelan.Kesh.Common;

namespace Drelan.Kesh.Mission.Quest;

/// <summary>There is nothing to write down yet.</summary>
[Singleton]
public sealed class QuestUIController : Component, IQuestUIController, IAbsent
{
    public void Open() { }

    public void Open(string id) { }

    public bool IsOpened() => false;
}
