using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.SocialAnims;

/// <summary>The emotes that the player has at hand.</summary>
public interface ISocialAnimsManager : IBean
{
    /// <summary>The emote in that place of the bar; none where it is empty.</summary>
    SocialAnim? GetSelectedAnim(int animNum);

    void PlaySocialAnim(int animNum);
}
