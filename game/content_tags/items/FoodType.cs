namespace Drelan.SelectiveStrings;

/// <summary>Content tags of the types of food, which decide what a pet eats.</summary>
public static class FoodType
{
    public const string None = "Food/None";
    public const string Meat = "Food/Meat";
    public const string Vegetable = "Food/Vegetable";
    public const string Mixed = "Food/Mixed";
}
