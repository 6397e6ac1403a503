using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Global.Clock;

/// <summary>Changes the time of day. The game itself does not use this service; the tour and the tests do.</summary>
public interface IWeatherManager : IBean
{
    /// <summary>Sets the hour of the day, from 0 to below 24, for everybody in the room.</summary>
    void SkipTimeTo(float hours);
}
