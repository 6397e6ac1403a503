using Drelan.Kesh.Mission.RoomPropertiesManager;
using NSubstitute;

namespace Drelan.Kesh.Tests.Rooms;

public sealed class SingleRecordTests
{
    private sealed class Sign : IHaveId<int>
    {
        public int id;
        public string text = "";

        public int GetId() => id;

        public void SetId(int id) => this.id = id;
    }

    private sealed class Signs : RoomDictSyncManager<RoomPropertiesSyncIntDict<Sign>, int, Sign>
    {
        public List<string> Told { get; } = [];

        protected override string GetPropertyKey() => "signs";

        protected override RoomPropertiesSyncIntDict<Sign> GetDefaultObject() => RoomPropertiesSyncIntDict<Sign>.GetDefault(5);

        protected override bool IsPreferenceSave() => false;

        protected override bool IsCloudSave() => false;

        protected override void PostConstruct(Sign value) => Told.Add($"+{value.id} {value.text}");

        protected override void PreDestroy(Sign value) => Told.Add($"-{value.id}");

        protected override void UpdateExists(Sign newValue, Sign oldValue) => Told.Add($"{oldValue.text}->{newValue.text}");
    }

    [Fact]
    public void A_new_version_of_a_record_reports_each_changed_value()
    {
        using var game = TestGame.WithBeans(o => o.With<Signs>());
        var signs = game.Bean<Signs>();
        var properties = game.Bean<IRoomPropertiesManager>();
        var report = (Action<OnRoomPropertiesUpdateEventParameters>)properties.ReceivedCalls()
            .First(call => call.GetMethodInfo().Name == nameof(IRoomPropertiesManager.AddListener)).GetArguments()[0]!;
        void Report(object record) => report(new(new Dictionary<string, object?> { ["signs"] = record, ["other"] = 1 }));

        var empty = signs.GetSyncObject();
        var first = empty.AddAll([new() { text = "a" }, new() { text = "b" }]);
        Assert.Equal((0, 2, 7), (empty.GetDict().Count, first.GetDict().Count, first.GetNextId()));
        Report(first);
        Report(first);
        Report("nonsense");
        Report(first.Remove(5).Set(6, new() { id = 6, text = "c" }).Add(new() { text = "d" }));
        Assert.Equal(["+5 a", "+6 b", "b->c", "-5", "+7 d"], signs.Told);
    }
}
