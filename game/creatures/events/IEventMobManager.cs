using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.MobManager;

/// <summary>Fights that the story asks for: a group of creatures round a place, to be beaten together.</summary>
public interface IEventMobManager : IBean, IEventController<EventMobEvent, EventMobEventParameters>
{
    /// <summary>Starts a fight, unless the same one runs there already.</summary>
    /// <returns>The fight's key; -1 on any client but the host.</returns>
    int StartEventMasterOnly(string eventId, Vector3 position, Quaternion rotation);

    /// <summary>Ends a fight and takes away who is left of it. A key that belongs to none does nothing.</summary>
    void StopEvent(int hash, EventResult state);
}
