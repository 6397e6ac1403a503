namespace Drelan.Kesh.Content.Map;

/// <summary>Draws the signs of the map when its view is first shown, on another thread.</summary>
public sealed class MapPicture : Component
{
    private static readonly Lazy<Task<ChartPage>> page = new(() => Task.Run(MapSigns.Draw));

    public ChartView View { get; set; } = null!;

    /// <summary>Adds a view next to the interface of a screen, not as a part of it.</summary>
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
