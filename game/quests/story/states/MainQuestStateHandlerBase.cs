using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Localization;

namespace Drelan.Kesh.Mission.MainQuest;

/// <summary>Runs a state of the story. Every client has its own handler.</summary>
public abstract class MainQuestStateHandlerBase : IPostInject
{
    [Inject] private readonly ILocalizationManager localizationManager = null!;
    [Inject] private readonly IMainQuestManager mainQuestManager = null!;

    public abstract MainQuestStateInfo Info { get; }

    /// <summary>Called before the previous state is left.</summary>
    public virtual void PostInject() { }

    public virtual void EnterState() { }

    public virtual void ExitState() { }

    /// <summary>Called every frame.</summary>
    public virtual void PerformUpdate() { }

    public abstract MainQuestPanelData GetPanelData();

    protected MainQuestPanelData Panel(bool alwaysExpand, Action? getDirection) => new(
        true, alwaysExpand, localizationManager.Translate(Info.ShortDescriptionKey),
        localizationManager.Translate(mainQuestManager.FindKey(localizationManager, Info.FullDescriptionKey)),
        Info.FullDescriptionSprite, getDirection);
}
