using Drelan.Kesh.Common.Kit;

namespace Drelan.Kesh.Mission.Quest;

/// <summary>A reward on the page of a quest.</summary>
public sealed class RewardUIElement : Component
{
    public Image RewardImage { get; set; } = null!;

    public Image BackImage { get; set; } = null!;

    /// <summary>Shows the amount; empty for recipes and plans.</summary>
    public Label RewardCount { get; set; } = null!;

    /// <summary>Shown for recipes and plans.</summary>
    public SceneObject Scheme { get; set; } = null!;

    public Tooltip Tooltip { get; set; } = null!;
}
