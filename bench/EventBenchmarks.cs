using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Bench;

internal static class EventBenchmarks
{
    private abstract class News : BaseEvent;

    private readonly record struct NewsData(int Number, float Size);

    private sealed class Listener
    {
        private int sum;

        public void Hear(NewsData news) => sum += news.Number;
    }

    [Benchmark]
    public static IEnumerable<Figure> Raise()
    {
        var bus = new EventController<News, NewsData>(null, autoUnloadSceneEvents: false);
        for (var i = 0; i < 10; i++)
            bus.AddListener<News>(new Listener().Hear, i % 2 == 0 ? EventContextType.Scene : EventContextType.Global);

        yield return new("10,000 raises with 10 listeners", Measure.Milliseconds(RaiseAll), "ms", 1);
        yield return new("What they allocate", Measure.Allocation(RaiseAll), "bytes", 0);

        void RaiseAll()
        {
            for (var i = 0; i < 10_000; i++)
                bus.RaiseEvent<News>(new(i, 1));
        }
    }
}
