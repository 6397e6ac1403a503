using Drelan.Bindwell.Core;
using Drelan.Kesh.Common;

namespace Drelan.Kesh.Mission.SocialAnims;

/// <summary>Nobody shows emotes yet.</summary>
[Singleton]
public sealed class SocialAnimsManager : Component, ISocialAnimsManager, IAbsent
{
    public SocialAnim? GetSelectedAnim(int animNum) => null;

    public void PlaySocialAnim(int animNum) { }
}
