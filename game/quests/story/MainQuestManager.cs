using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common;
using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.MainQuest;

/// <summary>The story has not begun yet.</summary>
[Singleton]
public sealed class MainQuestManager : Component, IMainQuestManager, IAbsent
{
    public void PostResolved() { }

    public MainQuestPanelData GetCurrentPanelData() => default;

    public void MarkQuestStateCompleted(string state) { }

    public void SetState(string state) { }

    public Vector3 GetTemplePosition() => default;

    public Vector3 GetVelesPosition() => default;

    public Vector3 GetVizuvChairPosition() => default;

    public void AddListener<TA>(Action<MainQuestEventParameters> action, EventContextType eventContextType) where TA : MainQuestEvent { }

    public void RemoveListener<TR>(Action<MainQuestEventParameters> action, EventContextType eventContextType) where TR : MainQuestEvent { }
}
