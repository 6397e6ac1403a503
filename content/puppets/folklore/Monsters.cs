namespace Drelan.Kesh.Content.Puppets;

/// <summary>The figures of folklore monsters that walk on two legs.</summary>
public static class Monsters
{
    public static readonly Human Utopec = Make("Utopec", Rig.Human(0.80f, 0.58f, 0.62f, 0.19f, 0.095f, 1.15f), 1.05f, "#8fa89a",
        "#37493d", "#6f7d72", "#4b5a55", "#4f3d2e", "#5d7d4a");

    public static readonly Human Volkolak = Make("Volkolak", Rig.Human(0.88f, 0.70f, 0.76f, 0.25f, 0.12f, 1.35f, 0.09f, 0.15f), 1.12f,
        "#5c5a60", "#3b393f", "#a19c96", "#3b393f", "#2c2a2e", "#8a3a22");

    public static readonly Human Tsytsoha = Make("Tsytsoha", Rig.Human(0.52f, 0.62f, 0.70f, 0.23f, 0.14f, 1.55f, 0.08f, 0.17f), 1.05f,
        "#66804f", "#46593a", "#c9c79a", "#46593a", "#3d4a34", "#b5643c");

    public static readonly Human Pushchevik = Make("Pushchevik", Rig.Human(0.92f, 0.78f, 0.90f, 0.25f, 0.14f, 1.5f, 0.1f, 0.18f), 1.1f,
        "#6d8a45", "#4d6632", "#8aa35a", "#4d6632", "#6a4e34", "#c9a040");

    public static readonly Human Baga = Make("Baga", Rig.Human(0.34f, 0.46f, 0.46f, 0.20f, 0.12f, 1.35f, 0.07f, 0.16f), 1, "#5a4f3a",
        "#3f382a", "#7a6d4e", "#3f382a", "#3a3122", "#a8ff6a");

    /// <param name="colours">Hex colours of skin, hair, cloth, second cloth, leather and accent.</param>
    private static Human Make(string name, Rig rig, float girth, params string[] colours) =>
        new(name, rig, girth) { Pieces = [name], Tints = People.Tints([.. colours, "#ffd23c"]) };
}
