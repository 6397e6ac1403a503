using Drelan.Kesh.Common.SlowUpdate;

namespace Drelan.Kesh.Tests.Core.Pool;

public sealed class SlowUpdateProcTests
{
    [Theory]
    [InlineData(1, 0.25f, "1 5 9 13")]
    [InlineData(0, 0.25f, "1 2 3 4 5 6 7 8 9 10 11 12 13 14")]
    [InlineData(1, 5, "1 2 3 4 5 6 7 8 9 10 11 12 13 14")]
    public void The_callback_runs_once_a_period_without_drifting(float period, float drive, string calls) =>
        Assert.Equal(calls, Drive(new Counter(period), drive, 14));

    [Fact]
    public void Missed_periods_are_made_up_one_call_at_a_time()
    {
        var counter = new Counter(1);
        Drive(counter, 0.25f, 2);
        counter.Timer.ProceedOnFixedUpdate(10);
        Assert.Equal("1 2 3 4 5 6 7 8 9 10 11 12 13 15 19", Drive(counter, 0.25f, 20));
    }

    [Fact]
    public void Changes_made_by_the_callback_apply_to_the_next_period()
    {
        var counter = new Counter(1);
        counter.Then = timer => timer.Reset();
        Assert.Equal("1 9", Drive(counter, 0.25f, 12));
        counter = new Counter(1);
        counter.Then = timer => timer.UpdateTime = 0.5f;
        Assert.Equal("1 3 5", Drive(counter, 0.25f, 6));
        counter = new Counter(1);
        counter.Then = _ => throw new InvalidOperationException();
        Assert.Throws<InvalidOperationException>(() => counter.Timer.ProceedOnFixedUpdate(1));
        counter.Then = null;
        Assert.Equal("1 5", Drive(counter, 0.25f, 6));
    }

    [Fact]
    public void The_frame_time_is_used_if_no_time_is_given()
    {
        using var game = new TestGame();
        var counter = new Counter(1);
        game.Step(seconds: 0.25);
        Assert.Equal("1 5", game.In(() => Drive(counter, -1, 6)));
    }

    private static string Drive(Counter counter, float seconds, int drives)
    {
        var calls = new List<int>();
        for (var i = 1; i <= drives; i++)
        {
            var before = counter.Calls;
            counter.Timer.ProceedOnFixedUpdate(seconds);
            if (counter.Calls > before)
                calls.Add(i);
        }
        return string.Join(' ', calls);
    }

    private sealed class Counter
    {
        public Counter(float period) => Timer = new(Call, period);

        public SlowUpdateProc Timer { get; }

        public int Calls { get; private set; }

        public Action<SlowUpdateProc>? Then { get; set; }

        private void Call()
        {
            Calls++;
            Then?.Invoke(Timer);
        }
    }
}
