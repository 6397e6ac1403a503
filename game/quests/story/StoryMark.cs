using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Mission.Map;
using Drelan.Kesh.Mission.Quest;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.MainQuest;

/// <summary>Marks on the map where the story goes on, for as long as there is something left to tell.</summary>
[Singleton]
[PostResolveDependency(typeof(IMainQuestManager), typeof(IMapManager))]
public sealed class StoryMark : Component, IPostResolved
{
    [Inject] private readonly IMainQuestManager mainQuestManager = null!;
    [Inject] private readonly IMapManager mapManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;

    private MapMark? mark;

    public void PostResolved()
    {
        mainQuestManager.AddListener<MainQuestEvent>(_ => Set(), EventContextType.Scene);
        localizationManager.AddListener<LanguageChangedEvent>(_ => mark?.title = mainQuestManager.GetCurrentPanelData().ShortDescription, EventContextType.Scene);
        Set();
    }

    private void Set()
    {
        var panel = mainQuestManager.GetCurrentPanelData();
        var next = panel.Show ? Next() : default;
        if (next.Character == mark?.taskUnit!.Name)
            return;
        if (mark is not null)
            mapManager.RemoveMark(mark);
        // Somebody to visit, not to search for.
        mark = next.Character is null ? null : new(MarkType.NPC, new TaskUnit(next.Character, 2))
        {
            worldX = next.Place.X, worldZ = next.Place.Z, title = panel.ShortDescription,
        };
        if (mark is not null)
            mapManager.AddMark(mark);
    }

    /// <summary>Who is to be visited next. At the temple, one has to deal with the others before he talks.</summary>
    private (string? Character, Vector3 Place) Next() =>
        IsAt(MainQuestStateName.SpeakToVelesTable) ? (NPCName.VelesTable, mainQuestManager.GetVelesPosition())
        : IsAt(MainQuestStateName.WaitForInformation) ? (NPCName.VizuvChair, mainQuestManager.GetVizuvChairPosition())
        : (NPCName.ImpGreen, mainQuestManager.GetTemplePosition());

    private bool IsAt(string state) => mainQuestManager.GetProgress(state) == 0;
}
