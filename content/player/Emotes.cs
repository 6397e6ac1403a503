using Drelan.Kesh.Content.Items;
using Drelan.Kesh.Content.Puppets;
using Drelan.Kesh.Mission.SocialAnims;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Player;

public static class Emotes
{
    public static IReadOnlyList<SocialAnim> All { get; } =
    [
        Of(SocialAnimType.Hi, "open-palm", EmoteClips.Hi),
        Of(SocialAnimType.Yes, "thumb-up", EmoteClips.Yes),
        Of(SocialAnimType.No, "thumb-down", EmoteClips.No),
        Of(SocialAnimType.PointFinger, "pointing", EmoteClips.PointFinger),
        Of(SocialAnimType.Laugh, "imp-laugh", EmoteClips.Laugh),
        Of(SocialAnimType.Admiration, "shining-heart", EmoteClips.Admiration),
        Of(SocialAnimType.Kick, "walking-boot", EmoteClips.Kick),
        Of(SocialAnimType.Talk, "talk", EmoteClips.Talk),
        Of(SocialAnimType.Dance1, "boot-prints", EmoteClips.Dance1),
        Of(SocialAnimType.Dance2, "musical-notes", EmoteClips.Dance2),
        Of(SocialAnimType.Dance3, "whirlwind", EmoteClips.Dance3),
        Of(SocialAnimType.Dance4, "drum", EmoteClips.Dance4),
        Of(SocialAnimType.Dance5, "party-flags", EmoteClips.Dance5),
        Of(SocialAnimType.GuitarPlaying, "violin", EmoteClips.GuitarPlaying),
        Of(SocialAnimType.HandRasing, "hand", EmoteClips.HandRasing),
        Of(SocialAnimType.Regret, "broken-heart", EmoteClips.Regret),
        Of(SocialAnimType.Thinking, "thought-bubble", EmoteClips.Thinking),
    ];

    private static SocialAnim Of(string tag, string icon, ClipSet clips) =>
        new(tag) { OverrideAnim = clips, Title = tag, Desc = $"{tag}_INFO", Icon = $"{icon}:honey", IsSold = GemPrices.Of(tag) > 0 };
}
