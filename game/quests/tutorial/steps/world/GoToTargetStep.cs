using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.Kesh.Mission.Dialogs;
using Drelan.Kesh.Mission.NPC;
using Drelan.Kesh.Mission.TargetMark;

namespace Drelan.Kesh.Global.Tutorial.Steps;

/// <summary>Leads the player to a character until they talk. Meanwhile, no other character offers to talk.</summary>
public sealed class GoToTargetStep : WorldStep
{
    private const float SkipInterval = 30;

    [Inject] private readonly INPCManager npcManager = null!;
    [Inject] private readonly IDialogsView dialogsView = null!;
    [Inject] private readonly ISleepManager sleepManager = null!;
    [Inject] private readonly ISleepView sleepView = null!;

    private Transform? target;
    private float timer;
    private bool waitDialog;

    [SelectiveString("NPCNames")]
    public required string TargetName { get; init; }

    /// <summary>
    /// Where the character lives, to lead the player there while that land is not loaded. If null and the character is missing, the lesson
    /// ends.
    /// </summary>
    public Vector3? Home { get; init; }

    /// <summary>Whether the character is in the spirit world. The tutorial goes back if the player wakes up too early.</summary>
    public bool IsDream { get; init; }

    /// <summary>Height of the arrow above the character's feet, in metres.</summary>
    public float ArrowHeight { get; init; } = 2;

    public InteractionType InteractionType { get; init; } = InteractionType.StaticNpcDialog;

    public string HintKey { get; init; } = "";

    protected override Vector3? WayBack => target?.Position ?? Home;

    public override void StartProcess()
    {
        base.StartProcess();
        (timer, waitDialog, target) = (SkipInterval, false, null);
        // After a conversation, the screen offers to wake up. If the player has broken it off, that would lie behind the lesson's text.
        if (IsDream)
            sleepView.SetPanelVisibility(false);
        if (!npcManager.HasStaticNpc(TargetName, out target) && Home is null)
            Complete();
        else
            Tutorial.SetTargetNpcName(TargetName);
    }

    public override void ProcessUpdate()
    {
        base.ProcessUpdate();
        if (Question.IsActive())
            return;
        if (IsDream && !sleepManager.IsNavWalking())
        {
            Tutorial.GoBack();
            return;
        }
        if (!target.IsAlive() && !npcManager.HasStaticNpc(TargetName, out target))
            return;
        waitDialog |= PointAtOption(Offered(InteractionType), HintKey);
        if (waitDialog && dialogsView.IsActive())
            Complete();
        else if (!waitDialog)
            LookForTheLost(SqrDistance(target.Position));
    }

    public override void StopProcess()
    {
        base.StopProcess();
        target = null;
        Tutorial.SetTargetNpcName("");
    }

    protected override void FindGoals(List<Goal> found)
    {
        if (target.IsAlive())
            found.Add(new(target.SceneObject.Id, target.Position, WorldTargetMarkGroup.Target, ArrowHeight));
        else if (Home is { } home)
            found.Add(new(0, home, WorldTargetMarkGroup.Target, ArrowHeight));
    }

    private void LookForTheLost(float distance)
    {
        if (!UseSkip || distance <= SqrFar)
            return;
        timer -= GameEngine.Current.Clock.Delta;
        if (timer >= 0)
            return;
        timer = SkipInterval;
        OfferSkip();
    }
}
