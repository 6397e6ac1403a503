namespace Drelan.Kesh.Content.Sounds;

/// <summary>
/// Tells what steps on an object and its children sound like. Without this component, things on the land sound like stone, and everything
/// else that is built sounds like wood.
/// </summary>
public sealed class Surface : Component
{
    public Footing Footing { get; set; }
}
