using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Kit;

namespace Drelan.Kesh.Mission.NPC;

/// <summary>Shows the stage of a character's life by his clips, his pose and the sign over his head.</summary>
public sealed class NPCAppearance : ISubBean
{
    [Inject] private readonly INPCSkillManager skillManager = null!;

    /// <summary>The clips for working, and for listening at work.</summary>
    public ClipSet? WorkClips { get; set; }

    /// <summary>The clips for the character's time in the camp, before he has a village.</summary>
    public ClipSet? CampClips { get; set; }

    /// <summary>The clips for waiting for work, or for a village.</summary>
    public ClipSet? WaitingClips { get; set; }

    /// <summary>The sign over the character's head, which is shown when he has something to say.</summary>
    public MeshRenderer? AttentionSign { get; set; }

    /// <param name="isLast">Whether this is the last stage, in which the character works.</param>
    /// <param name="isInCamp">Whether the character is in the camp where he lives without a village.</param>
    internal void Show(NPCFigure figure, NPCState state, bool isLast, bool isInCamp)
    {
        var isFree = state.DialogAction == NPCActions.MoveToVillage;
        var isWaiting = state.DialogAction == NPCActions.MoveToWorkplace || isFree && !isInCamp;
        figure.Clips = isWaiting ? WaitingClips : isFree ? CampClips : WorkClips;
        figure.Stand(isFree && !isInCamp ? "Waiting"
            : state.StateAnimation.Length > 0 ? state.StateAnimation
            : state.DialogAction == NPCActions.MoveToWorkplace ? "InVillage"
            : isLast ? "AtWork" : "Waiting");
    }

    /// <param name="canAct">Whether the character's offer is available now.</param>
    internal void Beckon(string npcType, NPCActions action, bool isFree, bool canAct)
    {
        if (AttentionSign is not { } sign)
            return;
        var isLost = action == NPCActions.Upgrade && skillManager.IsNPCLevelLost(npcType);
        var hasNews = isLost || canAct && action is NPCActions.MoveToVillage or NPCActions.MoveToWorkplace or NPCActions.Upgrade;
        sign.SceneObject.Parent!.SetActive(isFree && hasNews);
        sign.Tint = isLost ? Theme.LightRed : Color.White;
    }
}
