using Drelan.Kesh.Common.Kit;

namespace Drelan.Kesh.Tests.Screens;

public sealed class ContrastTests
{
    /// <summary>The least contrast of readable texts, as the guidelines for web pages define it.</summary>
    private const float Least = 4.5f;

    private static readonly Dictionary<Sprite, Color> grounds = new()
    {
        [Surfaces.Parchment] = Theme.Parchment, [Surfaces.Linen] = Theme.Linen, [Surfaces.Field] = Theme.Linen,
        [Surfaces.Board] = Theme.Oak,
    };

    [Fact]
    public void Texts_stand_out_from_parchment_linen_and_wood()
    {
        using var mission = ScreensGame.Mission();
        using var menu = ScreensGame.Menu([]);
        Faults.None(from game in new[] { mission, menu }
                    from root in game.Engine.Scenes.Active.Roots
                    from label in root.AllBelow<Label>(inactiveToo: true)
                    where GroundOf(label.SceneObject) is { } sprite && grounds.ContainsKey(sprite)
                    let ground = grounds[GroundOf(label.SceneObject)!]
                    let contrast = ContrastOf(Color.Lerp(ground, label.Color, label.Color.A), ground)
                    where contrast < Least
                    select $"{label.SceneObject.Parent?.Name}/{label.SceneObject.Name}: {contrast:0.0}");
    }

    private static Sprite? GroundOf(SceneObject? element) =>
        element is null ? null : element.Get<Image>()?.Sprite ?? GroundOf(element.Parent);

    private static float ContrastOf(Color one, Color other) =>
        (Math.Max(LightOf(one), LightOf(other)) + 0.05f) / (Math.Min(LightOf(one), LightOf(other)) + 0.05f);

    private static float LightOf(Color color) => 0.2126f * Linear(color.R) + 0.7152f * Linear(color.G) + 0.0722f * Linear(color.B);

    private static float Linear(float part) => MathF.Pow(part, 2.2f);
}
