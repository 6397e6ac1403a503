using Drelan.Kesh.Common.Kit;

namespace Drelan.Kesh.Tour.Screens;

/// <summary>A scene without the game, in which parts of the interface are shown on their own.</summary>
internal static class EmptyScene
{
    public const string Name = "Empty";

    private static readonly Sprite evening = new LayeredSprite(
        new GradientSprite(Color.Hex("16263A"), Color.Hex("C58A5C")),
        new Inset(new(0, 0, 0, 600), new GradientSprite(Color.Hex("3E5A34"), Color.Hex("1E2C1A"))));

    [Scene(Name)]
    public static void Empty(SceneBuilder s) => s.Object("Nothing");

    /// <summary>Fills the window with parts of the interface, and gives it the size for which they are made.</summary>
    public static Action<GameEngine> With(Action<ObjectBuilder> parts, int width, int height) => engine =>
    {
        Fonts.Install(engine);
        engine.Module<Screen>().Resize(width, height);
        var root = InterfaceBuilding.Element("Canvas");
        var built = new ObjectBuilder(root).With<Canvas>();
        built.Element("Evening", part => part.Picture(evening));
        parts(built);
        engine.Scenes.Active.Add(root);
    };
}
