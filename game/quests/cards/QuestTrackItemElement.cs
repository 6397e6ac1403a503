using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Mission.Quests;

namespace Drelan.Kesh.Mission.Quest.Track;

/// <summary>Shows a task on a quest card or on a page of the journal.</summary>
public sealed class QuestTrackItemElement : Component, IPostInject
{
    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;

    private readonly QuestedThings things = new();

    public Image ItemImage { get; set; } = null!;

    public Label ItemNameText { get; set; } = null!;

    /// <summary>Margin around the name. If there is no count, the name also takes the space on the right.</summary>
    public Padding NameMargin { get; set; }

    public Label ItemCountText { get; set; } = null!;

    /// <summary>Shown instead of the count when the task is done.</summary>
    public SceneObject Done { get; set; } = null!;

    /// <summary>Shows the progress as a bar; null where there is no room for it.</summary>
    public ValueBar? Bar { get; set; }

    public void PostInject() => context.InjectDependenciesTo(things);

    /// <param name="p">Progress of the task. Without a name, the row is hidden.</param>
    public void SetTaskProgress(TaskProgress p)
    {
        var info = databaseManager.FindInfo<IQuestedInfo>(p.name);
        SceneObject.SetActive(info is not null);
        if (info is null)
            return;
        ItemImage.Sprite = things.SmallIconOf(p.name!);
        ItemNameText.Text = info.TaskNameFormat(p.need, p.have, context);
        ItemNameText.Color = p.IsComplete ? Theme.QuietInk : Theme.Ink;
        ItemCountText.Text = p.IsComplete ? "" : info.TaskCountFormat(p.need, p.have, localizationManager);
        Done.SetActive(p.IsComplete);
        ItemNameText.Rect().Stretch(p.IsComplete || ItemCountText.Text.Length > 0 ? NameMargin : NameMargin with { Right = 0 });
        if (Bar is { } bar)
        {
            // Tasks about levels have no count.
            bar.SceneObject.SetActive(p.need > 1 && (p.IsComplete || ItemCountText.Text.Length > 0));
            (bar.Value, bar.Fill.Color) = (Math.Clamp(p.have / (float)Math.Max(1, p.need), 0, 1), p.IsComplete ? Theme.Moss : Theme.Red);
        }
    }
}
