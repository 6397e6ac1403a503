using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Localization;

namespace Drelan.Kesh.Mission.MainQuest;

/// <summary>Lives through one step of the story, on every client for itself.</summary>
public abstract class MainQuestStateHandlerBase : IPostInject
{
    [Inject] private readonly ILocalizationManager localizationManager = null!;

    public abstract MainQuestStateInfo Info { get; }

    /// <summary>The step before is not left yet.</summary>
    public virtual void PostInject() { }

    public virtual void EnterState() { }

    public virtual void ExitState() { }

    /// <summary>Each frame.</summary>
    public virtual void PerformUpdate() { }

    public abstract MainQuestPanelData GetPanelData();

    protected MainQuestPanelData Panel(bool alwaysExpand, Action? getDirection) => new(
        true, alwaysExpand, localizationManager.Translate(Info.ShortDescriptionKey), localizationManager.Translate(Info.FullDescriptionKey),
        Info.FullDescriptionSprite, getDirection);
}
