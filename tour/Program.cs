using Drelan.Kesh.Content;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Tour;

// Writes a picture of every stop, and a sheet of them all, into a folder. More words pick the stops whose names contain them;
// "low", "medium" and "high" pick the quality, "pace" tells how long a frame takes at each stop, and "stay" leaves the last one
// open in its window, to look around and try it with mouse and keyboard. Languages such as "De" and sizes such as "1024x768"
// take a picture of each stop in every one of them:
//     dotnet run -c Release --project tour pictures screen- En De Zh 1024x768 1280x720 2560x1440
var folder = args.Length > 0 ? args[0] : "pictures";
var words = args.Skip(1).ToList();
var quality = Take(word => ((Quality[])[Quality.Low, Quality.Medium, Quality.High]).FirstOrDefault(
    quality => quality.Name.Equals(word, StringComparison.OrdinalIgnoreCase))).FirstOrDefault() ?? Quality.High;
var languages = Take(word => Enum.TryParse<LanguageType>(word, out var language) ? (LanguageType?)language : null);
var sizes = Take(word => word.Split('x') is [var width, var height]
    && int.TryParse(width, out var across)
    && int.TryParse(height, out var up)
    && across > 0 && up > 0 ? ((int, int)?)(across, up) : null);
var (pace, stays) = (words.Remove("pace"), words.Remove("stay"));
if (words.Find(word => !Stops.All.Any(stop => stop.Name.Contains(word))) is { } unknown)
{
    Console.Error.WriteLine($"No stop has a name that contains '{unknown}'.");
    return 2;
}
var stops = Stops.All.Where(stop => words.Count == 0 || words.Any(stop.Name.Contains)).ToArray();

var errors = 0;
using var engine = new GameEngine(new EngineOptions { Headless = false, LogSink = Note });
GameContent.AddTo(engine);
engine.Scenes.AddFrom(typeof(Stop).Assembly);
Renderer.Of(engine).Quality = quality;

var guide = new Guide(engine);
var sheet = new Sheet();
foreach (var stop in stops)
    foreach (var language in languages.DefaultIfEmpty(LanguageType.En))
    {
        guide.Visit(stop, language!.Value);
        foreach (var size in sizes.DefaultIfEmpty(null))
        {
            var name = stop.Name + (languages.Count > 1 ? $"-{language}" : "") + (size is var (width, height) ? $"-{width}x{height}" : "");
            var picture = guide.Look(size);
            picture.SavePng(Path.Combine(folder, name + ".png"));
            sheet.Add(picture);
            var (time, work) = pace ? guide.Pace() : default;
            Console.WriteLine(pace ? $"{name,-24} {time:0.0} ms a frame, {work:0.0} ms of work" : name);
        }
    }
if (sheet.Count > 1)
    sheet.Join().SavePng(Path.Combine(folder, "sheet.png"));
if (stays)
    guide.Stay();
if (errors > 0)
    Console.Error.WriteLine($"The game has logged {errors} errors.");
return errors > 0 ? 1 : 0;

void Note(LogEntry entry)
{
    Console.Error.WriteLine($"{entry.Level}: {entry}");
    if (entry.Level == LogLevel.Error)
        Interlocked.Increment(ref errors);
}

// Removes the words that mean something of this kind, and returns their meanings. What is left are names of stops.
List<T> Take<T>(Func<string, T> read)
{
    var taken = words.Where(word => read(word) is not null).ToArray();
    words.RemoveAll(taken.Contains);
    return [.. taken.Select(read)];
}
