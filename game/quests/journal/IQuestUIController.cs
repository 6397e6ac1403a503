using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.Quest;

/// <summary>The journal of quests.</summary>
public interface IQuestUIController : IBean
{
    void Open();

    /// <summary>Opens it on that quest.</summary>
    void Open(string id);

    bool IsOpened();
}
