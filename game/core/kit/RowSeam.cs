namespace Drelan.Kesh.Common.Kit;

/// <summary>Hides a seam between the elements of a row while no visible element follows it. Belongs on the row.</summary>
public sealed class RowSeam : Component
{
    public SceneObject Seam { get; set; } = null!;

    protected override void OnLateUpdate()
    {
        var hasNext = false;
        for (var i = Seam.SiblingIndex + 1; i < SceneObject.Children.Count; i++)
            hasNext |= SceneObject.Children[i].ActiveSelf;
        if (Seam.ActiveSelf != hasNext)
            Seam.SetActive(hasNext);
    }
}
