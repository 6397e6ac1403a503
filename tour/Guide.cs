using System.Diagnostics;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Tour.Story;

namespace Drelan.Kesh.Tour;

/// <summary>Takes one running game from stop to stop.</summary>
internal sealed class Guide(GameEngine engine)
{
    private const double Frame = 1 / 30.0;
    private const int LongestWait = 600;
    private const int FramesToSettle = 10;

    /// <summary>The stop in whose game the tour is.</summary>
    private Stop? home;

    /// <summary>Makes a stop ready to be looked at.</summary>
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

    /// <summary>The picture of the stop where the tour is, when everything in it is there.</summary>
    /// <param name="size">Of the window; none leaves it.</param>
    public Picture Look((int Width, int Height)? size = null)
    {
        if (size is var (width, height))
            Resize(width, height);
        return engine.Scenes.Active.Roots.Select(root => root.Get<Film>()).FirstOrDefault(film => film is not null) is { } film
            ? Shoot(film)
            : Photograph();
    }

    /// <summary>Gives the window another size, and everything in it time to follow.</summary>
    public void Resize(int width, int height)
    {
        engine.Module<Screen>().Resize(width, height);
        Pass(FramesToSettle);
    }

    private void Load(string scene)
    {
        // Some stops have windows of their own.
        engine.Module<Screen>().Resize(engine.Options.Width, engine.Options.Height);
        var load = engine.Scenes.Load(scene) ?? throw new ArgumentException($"There is no scene '{scene}'.");
        Until(() => load.IsDone, $"{scene} does not load");
        // The services of the application come with the first scene that needs them, a frame later.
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
        // Nobody looks before the end.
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
