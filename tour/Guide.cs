using System.Diagnostics;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Tour.Story;

namespace Drelan.Kesh.Tour;

/// <summary>Takes one running game from stop to stop.</summary>
internal sealed class Guide(GameEngine engine, LanguageType language)
{
    private const double Frame = 1 / 30.0;
    private const int LongestWait = 600;

    /// <summary>The picture of a stop, when everything in it is there.</summary>
    public Picture Visit(Stop stop)
    {
        // Some stops have windows of their own.
        engine.Module<Screen>().Resize(engine.Options.Width, engine.Options.Height);
        var load = engine.Scenes.Load(stop.Scene) ?? throw new ArgumentException($"{stop.Name}: there is no scene '{stop.Scene}'.");
        Until(() => load.IsDone, $"{stop.Scene} does not load");
        // The services of the application come with the first scene that needs them, a frame later.
        engine.Step(Frame);
        engine.Step(Frame);
        using (engine.Enter())
        {
            Speak();
            stop.Prepare?.Invoke(engine);
        }
        engine.Step(Frame);
        Until(() => Renderer.Of(engine).IsComplete, "some meshes do not come");
        for (var i = 0; i < stop.Frames; i++)
            engine.Step(Frame);
        return engine.Scenes.Active.Roots.Select(root => root.Get<Film>()).FirstOrDefault(film => film is not null) is { } film
            ? Shoot(film)
            : Photograph();
    }

    private Picture Shoot(Film film)
    {
        film.IsRunning = true;
        var pictures = new List<Picture>();
        foreach (var (time, words) in film.Moments)
        {
            using (engine.Enter())
                film.Turns?.Invoke(pictures.Count);
            // Nobody looks between two moments.
            film.IsCovered = true;
            while (film.Time < time - Frame * 1.5)
                engine.Step(Frame);
            film.IsCovered = false;
            using (engine.Enter())
                film.Caption(words.Length == 0 ? "" : $"{time:0.0} s   {words}");
            engine.Step(Frame);
            Until(() => Renderer.Of(engine).IsComplete, "some meshes do not come");
            pictures.Add(Photograph());
        }
        return film.Join(pictures);
    }

    private Picture Photograph()
    {
        Picture? taken = null;
        engine.Module<Presenter>().Photograph(picture => taken = picture);
        engine.Step(Frame);
        return taken ?? throw new InvalidOperationException("The window gave no picture.");
    }

    /// <summary>
    /// The median time of a frame where the tour stands now, and the time all cores together work on one, in milliseconds.
    /// </summary>
    public (double Time, double Work) Pace(int frames = 40)
    {
        var times = new double[frames];
        var before = Environment.CpuUsage.TotalTime;
        for (var i = 0; i < frames; i++)
        {
            var start = Stopwatch.GetTimestamp();
            engine.Step(Frame);
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        return (times.Order().ElementAt(frames / 2), (Environment.CpuUsage.TotalTime - before).TotalMilliseconds / frames);
    }

    /// <summary>Lets the game run at its own pace until its window is closed.</summary>
    public void Stay()
    {
        for (var last = Stopwatch.GetTimestamp(); engine.Running;)
        {
            var now = Stopwatch.GetTimestamp();
            engine.Step(Stopwatch.GetElapsedTime(last, now).TotalSeconds);
            last = now;
        }
    }

    private void Speak()
    {
        foreach (var root in engine.Scenes.Open.Append(engine.Scenes.Persistent).SelectMany(scene => scene.Roots).ToArray())
            root.GetBelow<ILocalizationManager>()?.ChangeLanguage(language);
    }

    private void Until(Func<bool> condition, string complaint)
    {
        for (var i = 0; !condition(); i++)
        {
            if (i == LongestWait)
                throw new TimeoutException($"The tour is stuck: {complaint}.");
            engine.Step(Frame);
        }
    }
}
