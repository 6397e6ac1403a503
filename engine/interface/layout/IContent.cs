namespace Drelan.Engine;

/// <summary>A component with a size of its own that the rectangle around it can follow, in canvas units.</summary>
public interface IContent
{
    float WantedWidth { get; }

    float WantedHeight(float width);
}
