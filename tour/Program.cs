using Drelan.Kesh.Content;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Tour;

// Writes a picture of every stop, and a sheet of them all, into a folder. More words pick the stops whose names hold them;
// "low", "medium" and "high" pick the quality, "De" and the like the language, "pace" tells how long a frame takes at each stop,
// and "stay" leaves the last one open in its window, to look around and try it with mouse and keyboard.
var folder = args.Length > 0 ? args[0] : "pictures";
Quality[] qualities = [Quality.Low, Quality.Medium, Quality.High];
var quality = qualities.FirstOrDefault(quality => args.Skip(1).Contains(quality.Name, StringComparer.OrdinalIgnoreCase)) ?? Quality.High;
var language = Enum.GetValues<LanguageType>().FirstOrDefault(language => args.Skip(1).Contains(language.ToString()));
var pace = args.Contains("pace");
var stays = args.Contains("stay");
var words = args.Skip(1).Where(word => word is not ("pace" or "stay") && word != language.ToString()
    && !word.Equals(quality.Name, StringComparison.OrdinalIgnoreCase)).ToArray();
var stops = Stops.All.Where(stop => words.Length == 0 || words.Any(stop.Name.Contains)).ToArray();

using var engine = new GameEngine(new EngineOptions { Headless = false, LogSink = entry => Console.Error.WriteLine(entry) });
GameContent.AddTo(engine);
engine.Scenes.AddFrom(typeof(Stop).Assembly);
Renderer.Of(engine).Quality = quality;

var guide = new Guide(engine, language);
var pictures = new List<Picture>();
foreach (var stop in stops)
{
    var picture = guide.Visit(stop);
    picture.SavePng(Path.Combine(folder, stop.Name + ".png"));
    pictures.Add(picture);
    var (time, work) = pace ? guide.Pace() : default;
    Console.WriteLine(pace ? $"{stop.Name,-24} {time:0.0} ms a frame, {work:0.0} ms of work" : stop.Name);
}
if (pictures.Count > 1)
    Sheet.Of(pictures).SavePng(Path.Combine(folder, "sheet.png"));
if (stays)
    guide.Stay();
