using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.SlowUpdate;
using Drelan.Kesh.Global.Preferences;

namespace Drelan.Kesh.Global.Clock;

/// <summary>
/// Gives all players of a room the same hour of the day. The room's table holds the time on the shared clock at which the day began. The
/// host's world continues at the hour at which he left it.
/// </summary>
[Singleton]
[PostResolveDependency(typeof(IPreferenceManager))]
public sealed class WeatherManager : Component, IWeatherManager, IPostResolved, IInRoomTarget
{
    private const string MidnightKey = "midnight";

    /// <summary>
    /// Start of the key under which a guest asks for another hour; his actor number follows. Only the host writes the hour itself.
    /// </summary>
    private const string WishKey = "midnight wanted by ";

    private const string HourPreferenceKey = "WorldHour";

    [Inject] private readonly IPreferenceManager preferenceManager = null!;

    private SlowUpdateProc? saving;

    /// <summary>The hour at which a new world begins.</summary>
    public float FirstHour { get; set; } = 9;

    private IRoomsClient Rooms => Engine.Rooms;

    private DayClock Day => Engine.Module<Renderer>().Day;

    private double DaySeconds => Day.DayMinutes * 60;

    public void PostResolved()
    {
        if (!Rooms.InRoom)
            return;
        Rooms.AddTarget(this);
        if (!Rooms.IsMaster)
            Day.SharedTime = () => Rooms.ServerNow;
        if (!FollowRoom() && Rooms.IsMaster)
            SkipTimeTo(preferenceManager.LoadValue(HourPreferenceKey, FirstHour) is >= 0 and < 24 and var hour ? hour : FirstHour);
        // Only a player who is the host from the start is in his own world, whose hour is saved.
        if (Rooms.IsMaster)
            saving = new(SaveHour, 10);
    }

    public void SkipTimeTo(float hours)
    {
        // The host doesn't wait until the room has confirmed his hour: the next call of SaveHour would bring the old one back.
        if (Rooms.IsMaster || !Rooms.InRoom)
            Day.Hour = hours;
        if (Rooms.InRoom)
            Rooms.SetRoom(
                [new(Rooms.IsMaster ? MidnightKey : WishKey + Rooms.LocalPlayer.ActorNumber, Rooms.ServerNow - hours / 24 * DaySeconds)]);
    }

    public void OnRoomPropertiesChanged(IReadOnlyDictionary<string, object?> changed)
    {
        if (!Rooms.IsMaster && changed.ContainsKey(MidnightKey))
            FollowRoom();
        else if (Rooms.IsMaster
            && changed.FirstOrDefault(pair => pair.Key.StartsWith(WishKey, StringComparison.Ordinal)).Value is double wanted
            && double.IsFinite(wanted))
            SkipTimeTo(HourAfter(wanted));
    }

    protected override void OnUpdate() => saving?.ProceedOnFixedUpdate();

    protected override void OnDestroyed()
    {
        saving?.CallTick();
        Rooms.RemoveTarget(this);
        var hour = Day.Hour;
        Day.SharedTime = null;
        Day.Hour = hour;
    }

    /// <summary>Saves the hour, and tells it to the guests, whose day has gone on if the host's game stood still for a while.</summary>
    private void SaveHour()
    {
        preferenceManager.SaveValue(HourPreferenceKey, Day.Hour);
        SkipTimeTo(Day.Hour);
    }

    private bool FollowRoom()
    {
        object? value = null;
        Rooms.CurrentRoom?.Properties.TryGetValue(MidnightKey, out value);
        if (value is not double midnight || !double.IsFinite(midnight))
            return false;
        Day.Hour = HourAfter(midnight);
        return true;
    }

    /// <summary>Returns the present hour of a day that has begun at this time on the shared clock.</summary>
    private float HourAfter(double midnight) => (float)((Rooms.ServerNow - midnight) / DaySeconds % 1 * 24);
}
