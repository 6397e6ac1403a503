using Drelan.Kesh.Mission.MainQuest;

namespace Drelan.Kesh.Mission.CommonGameUI;

/// <summary>Shows what the main quest asks for: a line, which a tap unfolds for a while.</summary>
public sealed class StoryPanel : Component
{
    private float openTimer;
    private bool alwaysExpand;

    public SceneObject Short { get; set; } = null!;

    public SceneObject Full { get; set; } = null!;

    public Label ShortDescription { get; set; } = null!;

    public Label FullTitle { get; set; } = null!;

    public Label FullDescription { get; set; } = null!;

    public Image Target { get; set; } = null!;

    public Button DirectionButton { get; set; } = null!;

    /// <summary>
    /// Seconds of real time for which the panel stays unfolded after a tap. A panel that is always unfolded hides its picture after this
    /// time.
    /// </summary>
    public float OpenTime { get; set; } = 8;

    public void Show(MainQuestPanelData data, bool isTutorialActive)
    {
        SceneObject.SetActive(!isTutorialActive && data.Show);
        if (!data.Show)
            return;
        alwaysExpand = data.AlwaysExpand;
        (FullDescription.Text, FullTitle.Text, ShortDescription.Text) =
            (data.FullDescription, data.ShortDescription, data.ShortDescription);
        Target.Sprite = data.FullDescriptionSprite;
        DirectionButton.Clicked = data.GetDirectionCallback;
        DirectionButton.SceneObject.SetActive(data.GetDirectionCallback is not null);
        Target.SceneObject.SetActive(true);
        openTimer = alwaysExpand ? OpenTime : 0;
        Expand(alwaysExpand);
    }

    public void Tapped()
    {
        if (!SceneObject.Active || alwaysExpand)
            return;
        openTimer = OpenTime;
        Expand(true);
    }

    /// <returns>The button that shows the way, which can be pressed now.</returns>
    public Button Unfold()
    {
        Tapped();
        return DirectionButton;
    }

    protected override void OnUpdate()
    {
        if (openTimer <= 0)
            return;
        openTimer = Math.Max(0, openTimer - Engine.Clock.UnscaledDelta);
        if (openTimer > 0)
            return;
        if (alwaysExpand)
            Target.SceneObject.SetActive(false);
        else
            Expand(false);
    }

    private void Expand(bool isExpanded)
    {
        Full.SetActive(isExpanded);
        Short.SetActive(!isExpanded);
    }
}
