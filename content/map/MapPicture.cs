namespace Drelan.Kesh.Content.Map;

/// <summary>Draws the signs of a view's map when it is first looked at, on another thread.</summary>
public sealed class MapPicture : Component
{
    private static readonly Lazy<Task<ChartPage>> page = new(() => Task.Run(MapSigns.Draw));

    /// <summary>What shows the map.</summary>
    public ChartView View { get; set; } = null!;

    /// <summary>Adds a view that lies beside the interface, not on it.</summary>
    public static ChartView AddTo(ObjectBuilder screen, Action<ChartView>? look = null)
    {
        ChartView? made = null;
        screen.Child("Eye", eye => eye.With<ChartView>(out made, look).With<MapPicture>(picture => picture.View = made!));
        made!.Enabled = false;
        return made;
    }

    protected override void OnUpdate()
    {
        if (View.Page is null && View.Enabled && page.Value.IsCompletedSuccessfully)
            View.Page = page.Value.Result;
    }
}
