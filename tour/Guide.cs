using System.Diagnostics;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Tour.Story;

namespace Drelan.Kesh.Tour;

/// <summary>Runs a single game, and takes it from stop to stop.</summary>
internal sealed class Guide(GameEngine engine)
{
    private const double Frame = 1 / 30.0;
    private const int LongestWait = 600;
    private const int FramesToSettle = 10;

    /// <summary>The stop whose game is running.</summary>
    private Stop? home;

    /// <summary>Prepares a stop, so that its picture can be taken.</summary>
    public void Visit(Stop stop, LanguageType language = default)
    {
        if (stop.From is null || home != stop.From)
        {
            home = stop.From ?? stop;
            Load(home.Scene);
            Do(home, language);
        }
        if (stop.From is not null)
            Do(stop, language);
    }

    /// <summary>Takes the picture of the current stop, once everything in it is complete.</summary>
    /// <param name="size">Size of the window, or null to leave it as it is.</param>
    public Picture Look((int Width, int Height)? size = null)
    {
        if (size is var (width, height))
            Resize(width, height);
        return engine.Scenes.Active.Roots.Select(root => root.Get<Film>()).FirstOrDefault(film => film is not null) is { } film
            ? Shoot(film)
            : Photograph();
    }

    /// <summary>Changes the size of the window, and gives everything in it time to follow.</summary>
    public void Resize(int width, int height)
    {
        engine.Module<Screen>().Resize(width, height);
        Pass(FramesToSettle);
    }

    private void Load(string scene)
    {
        // Some stops change the size of the window.
        engine.Module<Screen>().Resize(engine.Options.Width, engine.Options.Height);
        var load = engine.Scenes.Load(scene) ?? throw new ArgumentException($"There is no scene '{scene}'.");
        Until(() => load.IsDone, $"{scene} does not load");
        // The global services come with the first scene that needs them, a frame later.
        Pass(2);
    }

    private void Do(Stop stop, LanguageType language)
    {
        using (engine.Enter())
        {
            Speak(language);
            stop.Prepare?.Invoke(engine);
        }
        engine.Step(Frame);
        // Covers the window, as no frame before the end has to be drawn.
        var curtain = Hang();
        Until(() => Renderer.Of(engine).IsComplete, "some meshes do not come");
        Pass(stop.Frames - FramesToSettle);
        using (engine.Enter())
            curtain.DestroyNow();
        Pass(Math.Min(stop.Frames, FramesToSettle));
    }

    private SceneObject Hang()
    {
        using var inside = engine.Enter();
        var curtain = new SceneObject("Curtain");
        curtain.Add<Curtain>();
        engine.Scenes.Persistent.Add(curtain);
        return curtain;
    }

    private void Pass(int frames)
    {
        for (var i = 0; i < frames; i++)
            engine.Step(Frame);
    }

    private Picture Shoot(Film film)
    {
        film.IsRunning = true;
        var pictures = new List<Picture>();
        foreach (var (time, words) in film.Moments)
        {
            using (engine.Enter())
                film.Turns?.Invoke(pictures.Count);
            // No frame between two moments has to be drawn.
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
    /// Returns the median time of a frame at the current stop, and the time that all cores together work on a frame, in
    /// milliseconds.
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

    private void Speak(LanguageType language)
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
