using Drelan.Kesh.Mission.Pets;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Creatures;

/// <summary>The dogs and cats that can accompany a player.</summary>
public static class Pets
{
    public static IReadOnlyList<PetInfo> All { get; } =
    [
        Of(PetType.Dog1, "hound", FoodType.Meat, FoodType.Mixed),
        Of(PetType.Dog2, "hound", FoodType.Meat, FoodType.Mixed),
        Of(PetType.Dog3, "hound", FoodType.Meat, FoodType.Mixed),
        Of(PetType.Cat1, "cat", FoodType.Meat),
        Of(PetType.Cat2, "cat", FoodType.Meat),
    ];

    private static PetInfo Of(string tag, string icon, params string[] food) => new(tag)
    {
        Icon = icon, Title = tag, DescriptionKey = $"{tag}_INFO", FoodTypes = food,
        Preview = PetPreviews.Of(tag), InPerspective = true, CameraFieldOfView = PetPreviews.FieldOfView,
    };
}
