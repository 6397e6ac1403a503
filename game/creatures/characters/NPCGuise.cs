using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Kit;

namespace Drelan.Kesh.Mission.NPC;

/// <summary>How a character is seen in each stage of his life.</summary>
public sealed class NPCGuise : ISubBean
{
    [Inject] private readonly INPCSkillManager skillManager = null!;

    /// <summary>His own way to work, and to listen at work.</summary>
    public ClipSet? WorkClips { get; set; }

    /// <summary>What he does in his camp before he has a village.</summary>
    public ClipSet? CampClips { get; set; }

    /// <summary>How he waits for work, or for a village.</summary>
    public ClipSet? WaitingClips { get; set; }

    /// <summary>Over his head when he has something to say.</summary>
    public MeshRenderer? AttentionSign { get; set; }

    /// <param name="isLast">It is the last stage: he works.</param>
    /// <param name="isInCamp">He is where he lives without a village.</param>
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

    /// <param name="canAct">What he speaks of can be had now.</param>
    internal void Beckon(string npcType, NPCActions action, bool isFree, bool canAct)
    {
        if (AttentionSign is not { } sign)
            return;
        var isLost = action == NPCActions.Upgrade && skillManager.IsNPCLevelLost(npcType);
        var hasNews = isLost || canAct && action is NPCActions.MoveToVillage or NPCActions.MoveToWorkplace or NPCActions.Upgrade;
        sign.SceneObject.Parent!.SetActive(isFree && hasNews);
        sign.Tint = isLost ? Dyes.LightRed : Color.White;
    }
}
