namespace Drelan.Kesh.Mission.Cheats;

/// <summary>The settings of the developer's panel. They are saved only if this is switched on.</summary>
internal sealed record CheatConfig
{
    private const int Switches = 9;
    private const int Numbers = 2;

    public bool Save { get; set; }

    public bool Speed { get; set; }

    public bool HpFreeze { get; set; }

    public bool StaminaFreeze { get; set; }

    public bool BuildFree { get; set; }

    public bool CraftFree { get; set; }

    public bool Fps { get; set; }

    /// <summary>Whether every recipe has been unlocked.</summary>
    public bool CraftScheme { get; set; }

    /// <summary>Whether every building plan has been unlocked.</summary>
    public bool BuildSchema { get; set; }

    public float TeleportX { get; set; }

    public float TeleportZ { get; set; }

    /// <summary>Reads saved settings. Null unless there are exactly eleven values, each of the right type.</summary>
    public static CheatConfig? Read(object[] values) =>
        values.Length == Switches + Numbers
            && values[..Switches].All(value => value is bool)
            && values[Switches..].All(value => value is float)
            ? new()
            {
                Save = (bool)values[0], Speed = (bool)values[1], HpFreeze = (bool)values[2], StaminaFreeze = (bool)values[3],
                BuildFree = (bool)values[4], CraftFree = (bool)values[5], Fps = (bool)values[6], CraftScheme = (bool)values[7],
                BuildSchema = (bool)values[8], TeleportX = (float)values[9], TeleportZ = (float)values[10],
            }
            : null;

    public object[] ToValues() =>
        [Save, Speed, HpFreeze, StaminaFreeze, BuildFree, CraftFree, Fps, CraftScheme, BuildSchema, TeleportX, TeleportZ];
}
