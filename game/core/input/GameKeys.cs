using Drelan.Kesh.Global.Localization;

namespace Drelan.Kesh.Common;

/// <summary>
/// The keys that always do the same, both for the code that reads them and for the texts that name them. The screens in the content add
/// those for the rows of their lists, such as E to harvest and 1 to pick up.
/// </summary>
public static class GameKeys
{
    public const Key Jump = Key.Space;
    /// <summary>Attacks, for players without a mouse.</summary>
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

    /// <summary>Turns to the next page of the interaction menu, if there are more options than fit.</summary>
    public const Key MoreOffers = Key.V;

    /// <summary>While held, explains the symbols on the screen.</summary>
    public const Key Legend = Key.Tab;
    public const Key FreeMouse = Key.LeftAlt;

    /// <summary>Opens the developer tools. In development builds only.</summary>
    public const Key Developer = Key.F1;

    /// <summary>
    /// Returns the name of the key as it is printed on the player's keyboard or, if the player uses fingers, the name of the button that
    /// does the same.
    /// </summary>
    public static string Printed(Key key, ILocalizationManager texts)
    {
        var devices = GameEngine.Current.Module<InputDevices>();
        return key switch
        {
            Bag when devices.UsesFingers => texts.Translate("BAG"),
            NextWeapon when devices.UsesFingers => texts.Translate("NEXT WEAPON"),
            Emotes when devices.UsesFingers => texts.Translate("GESTURES"),
            _ => devices.Printed(Name(key)),
        };
    }

    /// <summary>Returns the name of the key on a US keyboard.</summary>
    public static string Name(Key key) => key switch
    {
        Key.LeftShift => "Shift",
        Key.LeftAlt => "Alt",
        Key.LeftControl => "Ctrl",
        _ => key.ToString(),
    };
}
