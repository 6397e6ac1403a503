namespace Drelan.Engine;

/// <summary>A component with a preferred size in canvas units. See <see cref="RectTransform.Fit"/> for elements that follow it.</summary>
public interface IContent
{
    float WantedWidth { get; }

    float WantedHeight(float width);
}
