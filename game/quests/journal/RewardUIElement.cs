using Drelan.Kesh.Common.Kit;

namespace Drelan.Kesh.Mission.Quest;

/// <summary>What a quest gives, on its page.</summary>
public sealed class RewardUIElement : Component
{
    public Image RewardImage { get; set; } = null!;

    public Image BackImage { get; set; } = null!;

    /// <summary>None for recipes and plans.</summary>
    public Label RewardCount { get; set; } = null!;

    /// <summary>Seen on recipes and plans.</summary>
    public SceneObject Scheme { get; set; } = null!;

    public Hint Hint { get; set; } = null!;
}
