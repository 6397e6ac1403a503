using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.SocialAnims;

/// <summary>The emotes that the player has at hand.</summary>
public interface ISocialAnimsManager : IPostResolved
{
    /// <summary>Shows any emote to everybody, unless the player is dead.</summary>
    void PlaySocialAnim(string animType);

    /// <summary>The one in that place of the bar.</summary>
    void PlaySocialAnim(int animNum);

    /// <summary>The emote in that place of the bar; none where it is empty.</summary>
    SocialAnim? GetSelectedAnim(int animNum);

    /// <summary>Gives an emote a place. One that has a place already changes with what was there.</summary>
    void AssignSocialAnim(string animType, int slotNum);

    /// <summary>Whether the player can give it a place.</summary>
    bool IsOwned(SocialAnim anim);
}
