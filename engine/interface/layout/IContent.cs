namespace Drelan.Engine;

/// <summary>
/// A component with a preferred size, in canvas units. Its element follows that size if <see cref="RectTransform.Fit"/> says so.
/// </summary>
public interface IContent
{
    float WantedWidth { get; }

    float WantedHeight(float width);
}
