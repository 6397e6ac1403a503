using Drelan.Kesh.Mission.Gallery;

namespace Drelan.Kesh.Mission.CommonGameUI.RewardScreen;

/// <summary>A cell with something that the player has received.</summary>
public sealed class RewardSlot : Component
{
    private IPortraitModel? model;
    private Portrait? portrait;

    public Image RewardIcon { get; set; } = null!;

    public Image CategoryBg { get; set; } = null!;

    public Image CategoryIcon { get; set; } = null!;

    public Image FrameIcon { get; set; } = null!;

    public Label AmountLabel { get; set; } = null!;

    public Label NameLabel { get; set; } = null!;

    /// <summary>Shown on recipes and building plans.</summary>
    public SceneObject Scheme { get; set; } = null!;

    /// <summary>All of the cell except its empty place, which is visible before the item appears.</summary>
    public SceneObject Content { get; set; } = null!;

    /// <summary>Shine when the item appears.</summary>
    public Image Rays { get; set; } = null!;

    public RectTransform Face { get; set; } = null!;

    public TexturePicture Figure { get; set; } = null!;

    /// <summary>Shows a figure instead of the icon, for as long as the slot exists. Null returns the figure and its texture.</summary>
    internal void SetFigure(IPortraitModel? model, Portrait? portrait)
    {
        this.portrait?.Clear();
        (this.model, this.portrait, Figure.Texture, Figure.Enabled) = (model, portrait, null, false);
    }

    /// <param name="amount">Empty if there is no amount.</param>
    public void SetReward(Sprite? icon, string amount, Sprite? bgImage, Sprite? categoryImage, bool showFrame)
    {
        foreach (var (image, sprite) in new[] { (RewardIcon, icon), (CategoryBg, bgImage), (CategoryIcon, categoryImage) })
            (image.Sprite, image.Enabled) = (sprite, sprite is not null);
        AmountLabel.Text = amount;
        AmountLabel.SceneObject.SetActive(amount.Length > 0);
        FrameIcon.Enabled = showFrame;
    }

    protected override void OnLateUpdate()
    {
        if (model is null || portrait is null)
            return;
        portrait.Take(model, Figure.RectTransform.ScreenRect.Size, moves: true);
        portrait.Advance();
        (Figure.Texture, Figure.Enabled) = (portrait.Texture, portrait.IsReady);
    }
}
