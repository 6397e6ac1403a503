using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Global.Clock;

public interface IWeatherManager : IBean
{
    /// <summary>Sets the hour of the day, from 0 to below 24, for everybody in the room.</summary>
    void SkipTimeTo(float hours);
}
