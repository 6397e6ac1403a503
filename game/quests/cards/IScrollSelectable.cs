namespace Drelan.Kesh.Mission.Quest.Track;

/// <summary>An item of a <see cref="SelectingScroll"/>, which can be scrolled to the middle.</summary>
public interface IScrollSelectable
{
    void SetSelected(bool isSelected, bool callOnClick);

    RectTransform GetTransform();
}
