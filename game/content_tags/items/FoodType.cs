namespace Drelan.SelectiveStrings;

/// <summary>Kinds of food, as pets tell them apart.</summary>
public static class FoodType
{
    public const string None = "Food/None";
    public const string Meat = "Food/Meat";
    public const string Vegetable = "Food/Vegetable";
    public const string Mixed = "Food/Mixed";
}
