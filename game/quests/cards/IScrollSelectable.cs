namespace Drelan.Kesh.Mission.Quest.Track;

/// <summary>Something in a strip that can be drawn into its middle.</summary>
public interface IScrollSelectable
{
    void SetSelected(bool isSelected, bool callOnClick);

    RectTransform GetTransform();
}
