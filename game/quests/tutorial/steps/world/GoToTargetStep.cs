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
    [Inject] private readonly ISleepManager sleepManager = null!;

    private Transform? target;
    private float timer;
    private bool waitDialog;

    public required string TargetName { get; init; }

    /// <summary>Where he lives: the way there, while his land is too far away to be there. None gives him up.</summary>
    public Vector3? Home { get; init; }

    /// <summary>Lesson that leads into the dream in which he is. Whoever wakes up too early goes back there. None: he lives in this world.</summary>
    public string DreamtIn { get; init; } = "";

    /// <summary>Metres at which one has arrived.</summary>
    public float Distance { get; init; } = 1;

    /// <summary>Metres above his feet at which the arrow hangs.</summary>
    public float ArrowHeight { get; init; } = 2;

    public InteractionType InteractionType { get; init; } = InteractionType.StaticNpcDialog;

    public string HintKey { get; init; } = "";

    protected override Vector3? WayBack => target?.Position ?? Home;

    public override void StartProcess()
    {
        base.StartProcess();
        (timer, waitDialog, target) = (SkipInterval, false, null);
        if (!npcManager.HasStaticNpc(TargetName, out target) && Home is null)
            Complete();
        else
            Tutorial.SetTargetNpcName(TargetName);
    }

    public override void ProcessUpdate()
    {
        if (Question.IsActive())
            return;
        if (DreamtIn.Length > 0 && !sleepManager.IsNavWalking())
        {
            Tutorial.ReturnToStep(DreamtIn);
            return;
        }
        if (!target.IsAlive() && !npcManager.HasStaticNpc(TargetName, out target))
        {
            Mark(0, Home!.Value, WorldTargetMarkGroup.Target, ArrowHeight);
            return;
        }
        if (Home is { } home)
            Unmark(home, WorldTargetMarkGroup.Target);
        var place = target.Position + Vector3.UnitY;
        Mark(target.SceneObject.Id, target.Position, WorldTargetMarkGroup.Target, ArrowHeight);
        var distance = SqrDistance(place);
        // Whoever may speak to him has arrived, from whichever side he came.
        if (distance > Distance * Distance && !waitDialog && Offered(InteractionType) is null)
        {
            Lead();
            LookForTheLost(distance);
            return;
        }
        waitDialog |= PointAtOption(Offered(InteractionType), HintKey);
        if (waitDialog && dialogsView.IsActive())
            Complete();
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
