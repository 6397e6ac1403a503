using Drelan.Kesh.Common.Pool;
using Drelan.Kesh.Mission.TargetMark;

namespace Drelan.Kesh.Mission.CommonGameUI;

/// <summary>Keeps the marks on the game's screen, and shows the nearest ones.</summary>
internal sealed class ShownMarks(IPoolManager poolManager, ITargetMarkManager targetMarkManager, ICommonGameView view)
{
    private const int MaximumNumberOfMarks = 5;

    private readonly Dictionary<TargetMarkContainer, TargetMarkObject> targetMarkObjectsByID = [];
    private readonly List<TargetMarkContainer> markContainers = [];
    private readonly TargetMarkComparer comparer = new();

    public void Add(TargetMarkContainer mark)
    {
        markContainers.Add(mark);
        if (targetMarkManager.GetTargetMarkInfo(mark.MarkName) is not { } info)
            return;
        var shown = poolManager.GetFromPool(info.TargetMarkObjectTemplate);
        targetMarkObjectsByID[mark] = shown;
        view.SetTargetMark(shown);
        Place(shown, mark);
    }

    public void Remove(TargetMarkContainer mark)
    {
        if (!markContainers.Remove(mark))
            return;
        if (targetMarkObjectsByID.Remove(mark, out var shown))
            poolManager.ReturnToPool(shown);
    }

    public void Show()
    {
        if (markContainers.Count > MaximumNumberOfMarks)
            markContainers.Sort(comparer);
        for (var i = 0; i < markContainers.Count; i++)
            if (targetMarkObjectsByID.TryGetValue(markContainers[i], out var shown) && shown.IsAlive())
            {
                shown.SceneObject.SetActive(i < MaximumNumberOfMarks);
                if (i < MaximumNumberOfMarks)
                    Place(shown, markContainers[i]);
            }
    }

    private static void Place(TargetMarkObject shown, TargetMarkContainer mark)
    {
        shown.Place(new(mark.ScreenPosition.X, mark.ScreenPosition.Y));
        shown.SetDistanceText(mark.DistanceToPlayer);
        if (shown is TargetMarkHealthBarObject withHealth)
            withHealth.SetHealthValue(mark.HealthPercent);
    }
}
