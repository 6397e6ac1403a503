using Drelan.Kesh.Common.Kit;

namespace Drelan.Kesh.Tour.Screens;

/// <summary>Shows mock-up screens that are made from the interface kit alone, to judge the kit by.</summary>
internal static class Mock
{
    /// <summary>Name of a scene with nothing in it.</summary>
    public const string Scene = "Empty";

    public static readonly Sprite Evening = new LayeredSprite(
        new GradientSprite(Color.Hex("16263A"), Color.Hex("C58A5C")),
        new Inset(new(0, 0, 0, 600), new GradientSprite(Color.Hex("3E5A34"), Color.Hex("1E2C1A"))));

    [Scene(Scene)]
    public static void Empty(SceneBuilder s) => s.Object("Nothing");

    /// <summary>Shows a screen over the scene, in a window of the given size.</summary>
    public static Action<GameEngine> Of(Action<ObjectBuilder> screen, int width, int height) => engine =>
    {
        Fonts.Install(engine);
        engine.Module<Screen>().Resize(width, height);
        var root = InterfaceBuilding.Element("Canvas");
        var built = new ObjectBuilder(root).With<Canvas>();
        built.Element("Evening", part => part.Picture(Evening));
        screen(built);
        engine.Scenes.Active.Add(root);
    };
}
