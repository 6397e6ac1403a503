namespace Drelan.Kesh.Common.Kit;

/// <summary>Tells whether a click follows a change of the screen so soon that the player can't have seen yet what it now does.</summary>
public sealed class ClickGuard
{
    private const float DoubleClick = 0.25f;

    private float changeTime = float.MinValue;

    public bool IsTooSoon => GameEngine.Current.Clock.UnscaledTime - changeTime < DoubleClick;

    public void NoteChange() => changeTime = GameEngine.Current.Clock.UnscaledTime;
}
