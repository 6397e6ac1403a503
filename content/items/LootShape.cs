namespace Drelan.Kesh.Content.Items;

/// <summary>The shapes of things that lie on the ground. The tone of the item's icon gives the colour.</summary>
public enum LootShape
{
    Log, Beam, Plank, Stick, Grass, Leaf, Flower, Moss, Stone, Flint, Gem, Rope, Hide, Bundle, Feather, Bone, Tusk, Antler, Scale,
    Apple, Berry, Mushroom, Cone, Jar, Roll, Lump, Bug, Fish, Meat, Skewer, Bowl,
}
