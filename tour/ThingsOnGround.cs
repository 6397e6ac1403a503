using Drelan.Kesh.Content.Items;
using Drelan.Kesh.Content.Sky;

namespace Drelan.Kesh.Tour;

/// <summary>Shows everything that can lie on the ground, in rows on the lawn.</summary>
internal static class ThingsOnGround
{
    public static void Lay(GameEngine engine)
    {
        Renderer.Of(engine).Light = LightSets.Day;
        var templates = Resources.All.Select(item => item.LootPrefab).Concat(Consumables.All.Select(item => item.LootPrefab))
            .Concat(Weapons.Tools.Select(item => item.LootPrefab)).Concat(Weapons.All.Select(item => item.LootPrefab))
                .Concat(Clothes.All.Select(item => item.LootPrefab))
            .Distinct().ToArray();
        for (var i = 0; i < templates.Length; i++)
            engine.Templates[templates[i]]
                .Instantiate(position: new(i % 14 * 0.75f - 4.9f, 0, i / 14 * 0.85f - 2), rotation: Maths.Yaw(i * 40));
    }
}
