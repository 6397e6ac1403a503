using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Mission.Map;
using Drelan.Kesh.Mission.Quest;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.MainQuest;

/// <summary>Marks the next place of the story on the map, until the story is over.</summary>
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
        localizationManager.AddListener<LanguageChangedEvent>(
            _ => mark?.title = mainQuestManager.GetCurrentPanelData().ShortDescription, EventContextType.Scene);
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
        // A value above 1 marks a character to visit; 1 would mark an area to search.
        mark = next.Character is null ? null : new(MarkType.NPC, new TaskUnit(next.Character, 2))
        {
            worldX = next.Place.X, worldZ = next.Place.Z, title = panel.ShortDescription,
        };
        if (mark is not null)
            mapManager.AddMark(mark);
    }

    /// <summary>
    /// The character to visit next, with his place. At the temple, the player has to defeat the other imps before this one talks.
    /// </summary>
    private (string? Character, Vector3 Place) Next() =>
        IsAt(MainQuestStateName.SpeakToVelesTable) ? (NPCName.VelesTable, mainQuestManager.GetVelesPosition())
        : IsAt(MainQuestStateName.WaitForInformation) ? (NPCName.VizuvChair, mainQuestManager.GetVizuvChairPosition())
        : (NPCName.ImpGreen, mainQuestManager.GetTemplePosition());

    private bool IsAt(string state) => mainQuestManager.GetProgress(state) == 0;
}
