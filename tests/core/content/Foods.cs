using Drelan.Kesh.Common.Database;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Core.Content;

/// <summary>A small table of records for tests.</summary>
internal sealed class Foods(params Food[] foods) : Database<Food>(foods);

internal sealed record Food(
    [property: SelectiveString(nameof(SelectiveStringTagsContainer.FoodTypes))] string Type,
    [property: SelectiveString(nameof(SelectiveStringTagsContainer.CustomizationTypes))] string Colour) : IInfo
{
    public string GetName() => Type;
}
