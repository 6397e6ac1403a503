using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Global.Clock;

/// <summary>
/// Gives all players of a room the same hour of the day: the room keeps the moment of the shared clock at which a day began,
/// and the rest follows. A new room begins in the morning.
/// </summary>
[Singleton]
[PostResolveDependency]
public sealed class WeatherManager : Component, IWeatherManager, IPostResolved, IInRoomTarget
{
    private const string MidnightKey = "midnight";

    /// <summary>With his number behind it, a guest asks for another hour here: the hour itself is the host's to write.</summary>
    private const string WishKey = "midnight wanted by ";

    private IRoomsClient Rooms => Engine.Rooms;

    private DayClock Day => Engine.Module<Renderer>().Day;

    private double DaySeconds => Day.DayMinutes * 60;

    public void PostResolved()
    {
        if (!Rooms.InRoom)
            return;
        Rooms.AddTarget(this);
        Day.SharedTime = () => Rooms.ServerNow;
        if (!FollowRoom() && Rooms.IsMaster)
            SkipTimeTo(Day.StartHour);
    }

    public void SkipTimeTo(float hours)
    {
        if (Rooms.InRoom)
            Rooms.SetRoom([new(Rooms.IsMaster ? MidnightKey : WishKey + Rooms.LocalPlayer.ActorNumber, Rooms.ServerNow - hours / 24 * DaySeconds)]);
        else
            Day.Hour = hours;
    }

    public void OnRoomPropertiesChanged(IReadOnlyDictionary<string, object?> changed)
    {
        if (changed.ContainsKey(MidnightKey))
            FollowRoom();
        else if (Rooms.IsMaster && changed.FirstOrDefault(pair => pair.Key.StartsWith(WishKey, StringComparison.Ordinal)).Value is double wanted)
            Rooms.SetRoom([new(MidnightKey, wanted)]);
    }

    protected override void OnDestroyed()
    {
        Rooms.RemoveTarget(this);
        var hour = Day.Hour;
        Day.SharedTime = null;
        Day.Hour = hour;
    }

    private bool FollowRoom()
    {
        object? value = null;
        Rooms.CurrentRoom?.Properties.TryGetValue(MidnightKey, out value);
        if (value is not double midnight || !double.IsFinite(midnight))
            return false;
        Day.Hour = (float)((Rooms.ServerNow - midnight) / DaySeconds % 1 * 24);
        return true;
    }
}
