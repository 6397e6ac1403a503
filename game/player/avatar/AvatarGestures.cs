using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.SocialAnims;

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>Plays an avatar's emotes and its poses with a pet.</summary>
public sealed class AvatarGestures : Component, ISubBean
{
    [Inject] private readonly IDatabaseManager databaseManager = null!;

    private NetworkPlayer player = null!;

    /// <inheritdoc cref="NetworkPlayer.PetCloseInteractActive"/>
    public bool IsWithPet
    {
        get
        {
            foreach (var pose in AvatarAnimation.PetPoses)
                if (player.Animator.GetBool(pose))
                    return true;
            return false;
        }
    }

    public void Emote(string animType) => player.NetworkObject.Call(nameof(RPCEmote), Receivers.All, animType);

    /// <summary>Plays an emote on this machine only. The other players don't see it.</summary>
    public void Emote(ClipSet? clips)
    {
        if (clips is null)
            return;
        AvatarAnimation.ResetSwitches(player.Animator);
        // The games of other players may not know yet that the player has stopped or landed. His old pace would end the emote there.
        SceneObject.Get<AnimatorStream>()!.EndMotion();
        player.Animator.SetFloat(AvatarAnimation.Forward, 0);
        player.Animator.FadeTo(clips, AvatarAnimation.ClipFade);
        player.Animator.CrossFade(AvatarAnimation.EmoteState, AvatarAnimation.ClipFade, AvatarAnimation.BaseLayer);
        player.Animator.CrossFade(AvatarAnimation.RestState, AvatarAnimation.ClipFade, AvatarAnimation.AttackLayer);
    }

    /// <param name="pose">Index in <see cref="AvatarAnimation.PetPoses"/>.</param>
    public void TakePetPose(int pose)
    {
        AvatarAnimation.ResetSwitches(player.Animator);
        player.Animator.SetBool(AvatarAnimation.PetPoses[pose], true);
    }

    public void EndPetPose()
    {
        foreach (var pose in AvatarAnimation.PetPoses)
            player.Animator.SetBool(pose, false);
    }

    protected override void OnCreated() => player = SceneObject.Get<NetworkPlayer>()!;

    [RemoteCall(SentBy.Owner)]
    private void RPCEmote(string animType)
    {
        if (databaseManager.FindInfo<ISocialAnim>(animType) is { } emote)
            Emote(emote.GetOverrideAnim());
    }
}
