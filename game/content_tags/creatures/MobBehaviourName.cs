namespace Drelan.SelectiveStrings;

/// <summary>Content tags of the ways in which creatures behave when they are calm, provoked or dying.</summary>
public static class MobBehaviourName
{
    public const string BirdIdle = "Mobs/Simple/BirdIdle";
    public const string BirdActive = "Mobs/Simple/BirdActive";
    public const string BirdDie = "Mobs/Simple/BirdDie";
    public const string WolfIdle = "Mobs/Fight/WolfIdle";
    public const string WolfActive = "Mobs/Fight/WolfActive";
    public const string WolfDie = "Mobs/Fight/WolfDie";
    public const string FoxIdle = "Mobs/Fight/FoxIdle";
    public const string FoxActive = "Mobs/Fight/FoxActive";
    public const string FoxDie = "Mobs/Fight/FoxDie";
    public const string HareIdle = "Mobs/Fight/HareIdle";
    public const string HareActive = "Mobs/Fight/HareActive";
    public const string HareDie = "Mobs/Fight/HareDie";
    public const string BoarIdle = "Mobs/Fight/BoarIdle";
    public const string BoarActive = "Mobs/Fight/BoarActive";
    public const string BoarDie = "Mobs/Fight/BoarDie";
    public const string DeerIdle = "Mobs/Fight/DeerIdle";
    public const string DeerActive = "Mobs/Fight/DeerActive";
    public const string DeerDie = "Mobs/Fight/DeerDie";
    public const string MooseIdle = "Mobs/Fight/MooseIdle";
    public const string MooseActive = "Mobs/Fight/MooseActive";
    public const string MooseDie = "Mobs/Fight/MooseDie";
    public const string DuckIdle = "Mobs/Fight/DuckIdle";
    public const string DuckActive = "Mobs/Fight/DuckActive";
    public const string DuckDie = "Mobs/Fight/DuckDie";
    public const string UtopecIdle = "Mobs/Fight/UtopecIdle";
    public const string UtopecActive = "Mobs/Fight/UtopecActive";
    public const string UtopecDie = "Mobs/Fight/UtopecDie";
    public const string TsytsohaIdle = "Mobs/Fight/TsytsohaIdle";
    public const string TsytsohaActive = "Mobs/Fight/TsytsohaActive";
    public const string TsytsohaDie = "Mobs/Fight/TsytsohaDie";
    public const string ImpIdle = "Mobs/Fight/ImpIdle";
    public const string ImpActive = "Mobs/Fight/ImpActive";
    public const string ImpDie = "Mobs/Fight/ImpDie";
    public const string VolkolakIdle = "Mobs/Fight/VolkolakIdle";
    public const string VolkolakActive = "Mobs/Fight/VolkolakActive";
    public const string VolkolakDie = "Mobs/Fight/VolkolakDie";
    public const string PushchevikIdle = "Mobs/Fight/PushchevikIdle";
    public const string PushchevikActive = "Mobs/Fight/PushchevikActive";
    public const string PushchevikDie = "Mobs/Fight/PushchevikDie";
    public const string BagaIdle = "Mobs/Fight/BagaIdle";
    public const string BagaActive = "Mobs/Fight/BagaActive";
    public const string BagaDie = "Mobs/Fight/BagaDie";
}
