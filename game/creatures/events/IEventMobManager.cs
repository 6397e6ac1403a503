using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.MobManager;

/// <summary>Scripted fights of the story: a group of creatures appears around a place, and the players have to kill them all.</summary>
public interface IEventMobManager : IBean, IEventController<EventMobEvent, EventMobEventParameters>
{
    /// <summary>Starts a fight, unless the same one is running at this place already.</summary>
    /// <returns>The fight's key, or -1 on any client but the host.</returns>
    int StartEventMasterOnly(string eventId, Vector3 position, Quaternion rotation);

    /// <summary>Ends a fight and removes the creatures that are left. An unknown key does nothing.</summary>
    void StopEvent(int hash, EventResult state);
}
