using Drelan.Bindwell.Core;
using Drelan.Kesh.Content;
using Drelan.Kesh.Global.Analytics;
using Drelan.Kesh.Global.Clock;
using Drelan.Kesh.Global.Consent;
using Drelan.Kesh.Global.CryptographyManager;
using Drelan.Kesh.Global.JSON;
using Drelan.Kesh.Global.OutsideServices;
using Drelan.Kesh.Global.Preferences;
using NSubstitute;

namespace Drelan.Kesh.Tests.Services;

public sealed class AnalyticsTests : IDisposable
{
    private static readonly AnalyticsEvent[] names =
    [
        new(AnalyticsEventType.SessionStart, " st-art now!"),
        new(AnalyticsEventType.TutorialEvent, "tutor", "STEP", "v"),
        new(AnalyticsEventType.GP_MIN, "min", "MINUTES"),
        new(AnalyticsEventType.GameSessionTime, "3min"),
        new(AnalyticsEventType.RetentionDay0, "day0"),
        new(AnalyticsEventType.RetentionDay7, "day7"),
        new(AnalyticsEventType.RetentionUserReturn, "again"),
    ];

    private readonly string folder = Directory.CreateTempSubdirectory("kesh-analytics-").FullName;
    private int starts;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Analytics_events_are_sent_under_their_cleaned_names()
    {
        using var game = Start();
        var analytics = game.Bean<IAnalyticsManager>();
        analytics.SendEvent(AnalyticsEventType.TutorialEvent, "EVENT6");
        analytics.SendEvent(AnalyticsEventType.TutorialEvent, "OTHER", "1");
        analytics.SendEventParams(AnalyticsEventType.TutorialEvent, "place", "wood");
        analytics.SendEvent(AnalyticsEventType.Disabled);
        analytics.SetAnalyticsEnabled(false);
        analytics.SendEvent(AnalyticsEventType.SessionStart);
        Assert.Equal(["startn", "day0", "tutor_STEP_vEVENT6", "tutor_OTHER_1", "tutor_STEP_v (place = wood)"], Sent(game));
    }

    [Fact]
    public void Developers_see_the_latest_events_in_the_log()
    {
        using var game = Start();
        var analytics = game.Bean<AnalyticsManager>();
        var adapter = analytics.SceneObject.Get<DummyAnalyticsAdapter>()!;
        for (var i = 0; i < 5000; i++)
            analytics.SendEvent(AnalyticsEventType.SessionStart);
        analytics.SendEvent(AnalyticsEventType.TutorialEvent, "EVENT6");
        Assert.Equal("DummyAnalyticsAdapter: tutor, STEP, vEVENT6", adapter.LogList.Last());
        Assert.Equal(game.Log[^1].Text, adapter.LogList.Last());
        Assert.InRange(adapter.LogList.Count, 100, 2000);
    }

    [Fact]
    public void An_event_without_a_name_is_logged_once()
    {
        using var game = Start();
        game.Bean<IAnalyticsManager>().SendEvent(AnalyticsEventType.Buy);
        game.Bean<IAnalyticsManager>().SendEvent(AnalyticsEventType.Buy);
        Assert.Single(game.Log, entry => entry.Level == LogLevel.Warning);
    }

    [Theory]
    [InlineData(0, "startn")]
    [InlineData(3, "startn again")]
    [InlineData(7, "startn day7 again")]
    public void A_returning_player_is_reported_once_a_day(int days, string sent)
    {
        using (Start()) { }
        using (var game = Start(days))
            Assert.Equal(sent, string.Join(" ", Sent(game)));
        using (var game = Start(days))
            Assert.Equal("startn", string.Join(" ", Sent(game)));
    }

    [Fact]
    public void Counters_report_each_threshold_once_and_go_on_after_a_restart()
    {
        var reported = new List<string>();
        using (var game = Start())
        {
            Count(game, reported, 4, EventProcessType.Sum);
            Count(game, reported, 8, EventProcessType.Sum);
            Count(game, reported, 3, EventProcessType.Max);
        }
        Assert.Equal(["AXE 1", "AXE 5", "AXE 10"], reported);
        using (var game = Start())
        {
            Count(game, reported, 8, EventProcessType.Sum);
            var minutes =
                game.In(() => SceneContext.Instance.InjectDependenciesTo(new AnalyticsCounter(AnalyticsEventType.GP_MIN, [1 / 3f])));
            game.In(() => minutes.Event(0.5f, EventProcessType.Sum));
            Assert.Contains("min_MINUTES_03", Sent(game));
        }
        Assert.Equal("AXE 20", reported[^1]);
    }

    [Theory]
    [InlineData(null, "", false)]
    [InlineData("1111111110", "1~12.189.5", false)]
    [InlineData("000000000", "89", true)]
    [InlineData("0000000001", "2~1.89", true)]
    public void Services_follow_the_consent_of_European_users(string? purposes, string vendors, bool social)
    {
        var strings = Substitute.For<IConsentStrings>();
        strings.GetPurposeConsents().Returns(purposes);
        strings.GetNonIabVendorConsents().Returns(vendors);
        var (analyticsService, socialService) = (Substitute.For<IAnalyticsService>(), Substitute.For<ISocialService>());
        analyticsService.Start(Arg.Do<Action<bool>>(completed => completed(true)));
        using var game = TestGame.WithBeans(beans =>
        {
            GameEngine.Current.Module<SaveStore>().SetBool(PrivacyPolicyPrefs.EuropeanUserKey, true);
            beans.With<SharedPreferencesManager>(manager => manager.SharedPreferences = strings)
                .With<AnalyticsServiceManager>(manager => manager.Service = analyticsService)
                .With<SocialSdkManager>(manager => manager.Service = socialService);
        });
        game.Step(2);
        var isAllowed = purposes is [.., '1'] and { Length: 10 };
        analyticsService.Received(1).SetCollection(isAllowed);
        Assert.Equal(2, game.Log.Count(entry => entry.Text.EndsWith($"data collection = {isAllowed}", StringComparison.Ordinal)));
        socialService.Received(social ? 1 : 0).Initialize(Arg.Any<Action>());
    }

    [Fact]
    public void Every_analytics_event_has_a_name_within_the_limits()
    {
        Assert.Equal(AnalyticsEventTable.All.Count, AnalyticsEventTable.All.Select(row => row.EventName).Distinct().Count());
        Assert.All(AnalyticsEventTable.All, row => Assert.Matches("^[a-zA-Z0-9_]{1,6}$", row.EventName));
    }

    private static void Count(TestGame game, List<string> reported, float count, EventProcessType type)
    {
        var counter = game.In(() => SceneContext.Instance.InjectDependenciesTo(new AnalyticsCounter(
            AnalyticsEventType.GP_ITM, [1, 5, 10, 20, 50], (_, name, threshold) => reported.Add($"{name} {threshold}"))));
        game.In(() => counter.Event("axe", count, type));
    }

    /// <summary>Returns the events that have reached the external service.</summary>
    private static IEnumerable<string> Sent(TestGame game) =>
        from call in game.Bean<IAnalyticsServiceManager>().Service!.ReceivedCalls()
        where call.GetMethodInfo().Name == nameof(IAnalyticsService.LogEvent)
        let parameters = (IReadOnlyDictionary<string, object>?)call.GetArguments()[1] ?? new Dictionary<string, object>()
        select string.Join(" ", [call.GetArguments()[0], .. parameters.Select(pair => $"({pair.Key} = {pair.Value})")]);

    private TestGame Start(int days = 0)
    {
        var service = Substitute.For<IAnalyticsService>();
        service.Start(Arg.Do<Action<bool>>(completed => completed(true)));
        return TestGame.WithBeans(
            beans => beans.With<PreferenceManager>().With<SerializationKeyBuilder>().With<JSONSerializer>().With<CryptographyManager>()
                .With<TimeManager>().With<SharedPreferencesManager>().With<AnalyticsServiceManager>(manager => manager.Service = service)
                .With<AnalyticsManager>(manager => manager.AnalyticsEvents = names)
                .With<ServiceAnalyticsAdapter>().With<DummyAnalyticsAdapter>(),
            options: new() { SaveFolder = folder, StartTime = new(2026, 6, 1 + days, 12, starts++, 0, DateTimeKind.Utc) });
    }
}
