using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.SocialAnims;

/// <summary>The emotes, and the bar on which the player has some of them at hand.</summary>
public interface ISocialAnimsManager : IPostResolved
{
    /// <summary>Plays any emote for all players to see, unless the local player is dead.</summary>
    void PlaySocialAnim(string animType);

    /// <summary>Plays the emote in this place of the bar.</summary>
    void PlaySocialAnim(int animNum);

    /// <summary>The emote in this place of the bar, or null if the place is empty.</summary>
    SocialAnim? GetSelectedAnim(int animNum);

    /// <summary>Puts an emote into a place of the bar. If it has a place already, the two emotes change places.</summary>
    void AssignSocialAnim(string animType, int slotNum);

    /// <summary>Whether the player may put this emote on the bar.</summary>
    bool IsOwned(SocialAnim anim);
}
