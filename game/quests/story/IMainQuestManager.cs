using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.MainQuest;

/// <summary>The main story, which all players of a room share.</summary>
public interface IMainQuestManager : IPostResolved, IEventController<MainQuestEvent, MainQuestEventParameters>
{
    MainQuestPanelData GetCurrentPanelData();

    /// <summary>
    /// Called when the player has seen the defeat of Vizuv, the lord of the pond. At the end of the story, this hides its panel.
    /// </summary>
    void OnVizuvBeaten();

    /// <summary>Whether the player has ever seen the defeat of Vizuv, in any world.</summary>
    bool IsVizuvBeaten();

    /// <summary>Goes on to the state that follows the given one. Does nothing if the story is at another state.</summary>
    void MarkQuestStateCompleted(string state);

    /// <summary>
    /// Compares the story with a state: above 0 if the story has passed it, 0 if it is there, below 0 if the state is yet to come.
    /// </summary>
    int GetProgress(string state);

    /// <summary>Whether the story is at this state, and another one follows.</summary>
    bool WaitsFor(string state);

    /// <summary>Asks the room to change to a state. The story goes on when the room has confirmed it.</summary>
    void SetState(string state);

    Vector3 GetTemplePosition();

    Vector3 GetVelesPosition();

    Vector3 GetVizuvChairPosition();
}
