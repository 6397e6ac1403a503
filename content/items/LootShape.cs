namespace Drelan.Kesh.Content.Items;

/// <summary>How things look that lie on the ground. Their icon's tone gives the colour.</summary>
public enum LootShape
{
    Log, Beam, Plank, Stick, Grass, Leaf, Flower, Moss, Stone, Flint, Gem, Rope, Hide, Bundle, Feather, Bone, Tusk, Antler, Scale,
    Apple, Berry, Mushroom, Cone, Jar, Roll, Lump, Bug, Fish, Meat, Skewer, Bowl,
}
