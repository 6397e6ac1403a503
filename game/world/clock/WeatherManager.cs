using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Global.Clock;

/// <summary>Gives all players of a room the same hour of the day.</summary>
[Singleton]
[PostResolveDependency]
public sealed class WeatherManager : Component, IWeatherManager, IPostResolved
{
    private DayClock Day => Engine.Module<Renderer>().Day;

    public void PostResolved()
    {
        if (Engine.Rooms.InRoom)
            Day.SharedTime = () => Engine.Rooms.ServerNow;
    }

    public void SkipTimeTo(float hours) => Day.Hour = hours;

    protected override void OnDestroyed() => Day.SharedTime = null;
}
