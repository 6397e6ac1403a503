using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.Kesh.Mission.Dialogs;
using Drelan.Kesh.Mission.NPC;
using Drelan.Kesh.Mission.TargetMark;

namespace Drelan.Kesh.Global.Tutorial.Steps;

/// <summary>Leads the player to a character until they talk. Meanwhile nobody else wants to.</summary>
public sealed class GoToTargetStep : WorldStep
{
    private const float SkipInterval = 30;

    [Inject] private readonly INPCManager npcManager = null!;
    [Inject] private readonly IDialogsView dialogsView = null!;

    private Transform? target;
    private float timer;
    private bool waitDialog;

    public required string TargetName { get; init; }

    /// <summary>Metres at which one has arrived.</summary>
    public float Distance { get; init; } = 1;

    public InteractionType InteractionType { get; init; } = InteractionType.StaticNpcDialog;

    public string HintKey { get; init; } = "";

    protected override Vector3? WayBack => target is null ? null : Place;

    private Vector3 Place => target!.Position + Vector3.UnitY;

    public override void StartProcess()
    {
        base.StartProcess();
        (timer, waitDialog, target) = (SkipInterval, false, null);
        if (!npcManager.HasStaticNpc(TargetName, out target))
        {
            Complete();
            return;
        }
        Tutorial.SetTargetNpcName(TargetName);
    }

    public override void ProcessUpdate()
    {
        if (target is null || Question.IsActive())
            return;
        Mark(target.SceneObject, WorldTargetMarkGroup.Target, 2, Place);
        var distance = SqrDistance(Place);
        if (distance > Distance * Distance)
        {
            LookForTheLost(distance);
            return;
        }
        waitDialog |= PointAtOption(Offered(InteractionType), HintKey);
        if (waitDialog && dialogsView.IsActive())
        {
            Unmark(WorldTargetMarkGroup.Target);
            Complete();
        }
    }

    public override void StopProcess()
    {
        base.StopProcess();
        target = null;
        Tutorial.SetTargetNpcName("");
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
