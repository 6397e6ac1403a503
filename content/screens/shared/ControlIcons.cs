using Drelan.Kesh.Common.Kit;

namespace Drelan.Kesh.Content.Screens;

/// <summary>The icons of the on-screen controls. Hints show them to players who use fingers.</summary>
internal static class ControlIcons
{
    public const string Strike = "crossed-swords";
    public const string Jump = "jump-across";
    public const string Run = "run";
    public const string NextWeapon = "open-palm";
    public const string Bag = "knapsack:hide";
    public const string Crafting = "crafting:wood";
    public const string Building = "hammer-nails:wood";
    public const string Journal = "open-book:cream";
    public const string Emotes = "shaking-hands:cream";
    public const string Menu = "cog";
    public const string Close = "cancel";

    /// <summary>What players who use fingers see in place of the keys while they place a piece.</summary>
    public static readonly Sprite PutUp = Icons.Get("hammer-nails"), Turn = Icons.Get("clockwise-rotation"),
        TakeDown = Icons.Get("hammer-drop"), Plans = Icons.Get("scroll-unfurled"), Done = Icons.Get("check-mark");
}
