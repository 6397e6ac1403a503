namespace Drelan.Kesh.Common;

/// <summary>The keys of the game, for those who act on them and for those who tell of them.</summary>
public static class GameKeys
{
    public const Key Jump = Key.Space;
    /// <summary>For those who play without a mouse.</summary>
    public const Key Strike = Key.LeftControl;
    public const Key Run = Key.LeftShift;
    public const Key NextWeapon = Key.Q;
    public const Key Bag = Key.I;
    public const Key Crafting = Key.C;
    public const Key Building = Key.B;
    public const Key Journal = Key.J;
    public const Key Map = Key.M;
    public const Key Way = Key.T;
    public const Key Emotes = Key.G;

    /// <summary>Shows what else is offered where there is much to do.</summary>
    public const Key MoreOffers = Key.V;

    /// <summary>Held, it shows what the signs on the screen mean.</summary>
    public const Key Meanings = Key.Tab;
    public const Key FreeMouse = Key.LeftAlt;

    /// <summary>In development builds.</summary>
    public const Key Developer = Key.F1;

    /// <summary>As it stands on the key.</summary>
    public static string Name(Key key) => key switch
    {
        Key.LeftShift => "Shift",
        Key.LeftAlt => "Alt",
        Key.LeftControl => "Ctrl",
        _ => key.ToString(),
    };
}
