/*
 * Plays emotes and keeps the player's bar as a saved list of tags. PostResolved loads the list, or
 * stores the default one if none was saved, and each accepted assignment saves it again. The other
 * methods reach the list through Places, which is never null, and turn tags into emotes with Find.
 */
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.SocialAnims;

/// <summary>The emotes on the player's bar, as they are saved.</summary>
public sealed class SocialAnimsState
{
    /// <summary>Tags of the emotes, by their places on the bar. An empty tag is an empty place.</summary>
    public List<string>? SelectedSocialAnims;
}

[Singleton]
[PostResolveDependency(typeof(IPreferenceManager), typeof(IDatabaseManager))]
public sealed class SocialAnimsManager : Component, ISocialAnimsManager
{
    public const string SocialAnimsStatePreferenceKey = "SocialAnims";

    private static readonly string[] first = [SocialAnimType.Hi, SocialAnimType.Yes, SocialAnimType.No, SocialAnimType.PointFinger];

    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IPreferenceManager preferenceManager = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;

    private SocialAnimsState socialAnimsState = new();

    /// <summary>
    /// Builds a new list from the defaults if there is none. Its length is the number of places,
    /// since assignments only overwrite entries.
    /// </summary>
    private List<string> Places => socialAnimsState.SelectedSocialAnims ??= [.. first];

    public void PostResolved()
    {
        socialAnimsState = preferenceManager.LoadValue(SocialAnimsStatePreferenceKey, new SocialAnimsState());
        if (socialAnimsState.SelectedSocialAnims is not null)
            return;
        // Reading the property fills the missing list, so that Save stores the defaults.
        _ = Places;
        Save();
    }

    public void PlaySocialAnim(string animType)
    {
        if (Find(animType) is not null && playerManager.GetLocalPlayer() is { } player && !player.IsDead())
            player.Emote(animType);
    }

    public void PlaySocialAnim(int animNum)
    {
        if (GetSelectedAnim(animNum) is { } anim)
            PlaySocialAnim(anim.EmotionType);
    }

    public SocialAnim? GetSelectedAnim(int animNum) => animNum >= 0 && animNum < Places.Count ? Find(Places[animNum]) : null;

    public void AssignSocialAnim(string animType, int slotNum)
    {
        if (slotNum < 0 || slotNum >= Places.Count || Find(animType) is not { } anim || !IsOwned(anim))
            return;
        // An emote that is on the bar already swaps with the one in the target place. With A, B,
        // C, D, assigning C to place 0 first writes A to place 2, then C to place 0, giving C, B,
        // A, D. The old tag has to be moved before it is overwritten. An emote that is new to the
        // bar simply replaces the old one.
        var before = Places.IndexOf(animType);
        if (before >= 0)
            Places[before] = Places[slotNum];
        Places[slotNum] = animType;
        Save();
    }

    public bool IsOwned(SocialAnim anim) => !anim.IsSold || playerManager.IsCustomizationUnlocked(anim.EmotionType);

    private SocialAnim? Find(string? animType) => databaseManager.FindInfo<SocialAnim>(animType);

    private void Save() => preferenceManager.SaveValue(SocialAnimsStatePreferenceKey, socialAnimsState);
}
