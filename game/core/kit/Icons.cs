using System.Collections.Concurrent;
using System.Text.Json;

namespace Drelan.Kesh.Common.Kit;

/// <summary>
/// Finds icons by name. "shiny-apple" is white and takes the colour of its image. "shiny-apple:red" has the colours of an
/// <see cref="IconTint"/> and a dark outline, for items in slots.
/// </summary>
public static class Icons
{
    private const string Missing = "uncertainty";

    private static readonly Lazy<IReadOnlyDictionary<string, IconShape>> shapes = new(Load);
    private static readonly ConcurrentDictionary<string, Sprite> sprites = new();

    public static bool Knows(string name) => sprites.ContainsKey(name) || Find(name) is not null;

    /// <summary>Registers a sprite that is not an icon, so that <see cref="Get"/> finds it by the name.</summary>
    public static void Add(string name, Sprite sprite) => sprites.TryAdd(name, sprite);

    /// <summary>Returns the icon with the name. If there is none, returns a question mark.</summary>
    public static Sprite Get(string name) => sprites.GetOrAdd(name, static name => Find(name) ?? new(shapes.Value[Missing], null));

    private static IconSprite? Find(string name)
    {
        var (shapeName, tintName) = name.Split(':') is [var first, var second] ? (first, second) : (name, null);
        if (!shapes.Value.TryGetValue(shapeName, out var shape))
            return null;
        if (tintName is null)
            return new(shape, null);
        return IconTint.All.TryGetValue(tintName, out var tint) ? new(shape, tint) : null;
    }

    private static IReadOnlyDictionary<string, IconShape> Load()
    {
        using var file = File.OpenRead(Path.Combine(AppContext.BaseDirectory, "interface", "icons", "icons.json"));
        // Not by JsonSerializer: a hundred of its methods would have to be compiled while the game starts.
        using var json = JsonDocument.Parse(file);
        var found = json.RootElement.EnumerateObject().ToDictionary(icon => icon.Name, icon => new IconShape(icon.Value.GetString()!));
        // The mark for places in the world: a diamond inside a diamond.
        found["mark"] = new("M256 16L496 256L256 496L16 256Z M256 126L126 256L256 386L386 256Z M256 186L326 256L256 326L186 256Z");
        // For the map: a player, and an arrow towards something beyond its edge.
        found["wayfarer"] = new("M256 20L446 484L256 388L66 484Z");
        found["way"] = new("M256 24L452 268L322 268L322 480L190 480L190 268L60 268Z");
        // A shaft, two windings and a pointed end.
        found["wooden-spear"] = new("M26 62L255 296L296 255L62 26Z M260 319L280 339L339 280L319 260Z "
            + "M293 352L313 373L373 313L352 293Z M332 380L358 435L490 490L435 358L380 332Z");
        return found;
    }
}
