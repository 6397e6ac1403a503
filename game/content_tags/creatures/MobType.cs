namespace Drelan.SelectiveStrings;

/// <summary>Content tags of the creatures.</summary>
public static class MobType
{
    public const string Owl = "Mobs/Simple/Owl";
    public const string Wolf = "Mobs/Simple/Wolf";
    public const string Fox = "Mobs/Simple/Fox";
    public const string Hare = "Mobs/Simple/Hare";
    public const string Boar = "Mobs/Simple/Boar";
    public const string Deer = "Mobs/Simple/Deer";
    public const string Moose = "Mobs/Simple/Moose";
    public const string Duck = "Mobs/Simple/Duck";
    public const string Utopec = "Mobs/Simple/Utopec";
    public const string Tsytsoha = "Mobs/Simple/Tsytsoha";
    public const string Imp = "Mobs/Simple/Imp";
    public const string ImpGreen = "Mobs/Simple/ImpGreen";
    public const string Volkolak = "Mobs/Simple/Volkolak";
    public const string Pushchevik = "Mobs/Simple/Pushchevik";
    public const string Baga = "Mobs/Simple/Baga";
}
