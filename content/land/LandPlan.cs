using Drelan.Kesh.Content.Creatures;

namespace Drelan.Kesh.Content.Land;

/// <summary>The plan of the one land in which every game of Kesh takes place.</summary>
public static class LandPlan
{
    /// <summary>Creates the graph for a running game.</summary>
    public static LandGraph Create(Templates templates)
    {
        var prototypes = Growths.All
            .Where(growth => growth.IsSource)
            .Select(growth => Growth.NameOf(growth.Tag, growth.Variant, full: false))
            .Concat(Growths.All.Select(growth => growth.TemplateName)).Distinct().ToArray();
        var indices = prototypes.Select((name, index) => (name, index)).ToDictionary();
        Template[] kinds = [.. prototypes.Select(name => templates[name])];
        TreeLook[] looks = [.. kinds.Select(TreeLook.Of)];
        return new LandGraph
        {
            Prototypes = kinds,
            Variables = new Dictionary<string, object> { [GrowthStage.ForageSeed] = 0 },
            Stages =
            [
                new GroundStage(),
                new BiomeStage(),
                new LandmarkStage(name => templates[name]),
                new GrowthStage(Growths.Standing, name => indices[name]),
                new GrowthStage(Growths.Later, name => indices[name], takesPlaces: false),
                new GrowthStage(Growths.Forage, name => indices[name]),
                new GrowthStage(Growths.Decor, name => indices[name]),
                new WildlifeStage(mob => templates[BeastTemplates.HomeOf(mob)]),
                new ShadeStage(looks),
                new GrassStage(Growths.Grass, name => indices[name]),
                new TileVisualsStage(looks),
            ],
        };
    }
}
