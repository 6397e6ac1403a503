using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.MainQuest;

/// <summary>The story that all players of a room share.</summary>
public interface IMainQuestManager : IPostResolved, IEventController<MainQuestEvent, MainQuestEventParameters>
{
    MainQuestPanelData GetCurrentPanelData();

    /// <summary>The player has seen the lord of the pond fall. Once the tale has been told, it asks for nothing more.</summary>
    void OnVizuvBeaten();

    /// <summary>The player has seen that at some time, here or in the world of a friend.</summary>
    bool IsVizuvBeaten();

    /// <summary>Goes on to what follows that state; nothing happens when the story is elsewhere.</summary>
    void MarkQuestStateCompleted(string state);

    /// <summary>Where the story stands: above 0 when it has passed that state, below 0 when it has yet to come there.</summary>
    int GetProgress(string state);

    /// <summary>The story stands at that state, and goes on as soon as it is completed.</summary>
    bool WaitsFor(string state);

    /// <summary>Asks the room for that state. The story goes on when the room has it.</summary>
    void SetState(string state);

    Vector3 GetTemplePosition();

    Vector3 GetVelesPosition();

    Vector3 GetVizuvChairPosition();
}
