using Drelan.Kesh.Common.Kit;

namespace Drelan.Kesh.Mission.CommonGameUI.RewardScreen;

/// <summary>Something that the player has received.</summary>
public sealed class RewardSlot : Component
{
    public Image RewardIcon { get; set; } = null!;

    public Image CategoryBg { get; set; } = null!;

    public Image CategoryIcon { get; set; } = null!;

    public Image FrameIcon { get; set; } = null!;

    public Label AmountLabel { get; set; } = null!;

    public Label NameLabel { get; set; } = null!;

    /// <summary>Seen on recipes and plans.</summary>
    public SceneObject Scheme { get; set; } = null!;

    /// <summary>Shines while it is laid down.</summary>
    public Image Rays { get; set; } = null!;

    public RectTransform Face { get; set; } = null!;

    /// <param name="amount">Empty for what has none.</param>
    public void SetReward(Sprite? icon, string amount, Sprite? bgImage, Sprite? categoryImage, bool showFrame)
    {
        foreach (var (image, sprite) in new[] { (RewardIcon, icon), (CategoryBg, bgImage), (CategoryIcon, categoryImage) })
            (image.Sprite, image.Enabled) = (sprite, sprite is not null);
        AmountLabel.Text = amount;
        AmountLabel.SceneObject.SetActive(amount.Length > 0);
        FrameIcon.Enabled = showFrame;
    }
}
