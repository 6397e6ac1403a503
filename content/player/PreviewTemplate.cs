using Drelan.Kesh.Mission.Mannequin;

namespace Drelan.Kesh.Content.Player;

/// <summary>The template of the player's figure on screens, with a camera of its own.</summary>
public static class PreviewTemplate
{
    public const string Path = "PlayerMannequin";

    [Template(Path)]
    public static SceneObject Build(TemplateBuilder t)
    {
        var (body, head) = (new SceneObject("Whole body"), new SceneObject("Head"));
        return t.Child("Figure", figure => figure.Figure(out _))
            .Child(body, point => point.At(0, 1.13f, 4.75f).Turned(180, 1))
            .Child(head, point => point.At(0, 1.42f, 2.2f).Turned(180, 1))
            .With<PlayerMannequin>(made =>
            {
                made.CameraPoints = [new(CameraPointType.Main, body), new(CameraPointType.Head, head)];
                made.MannequinAnimator = t.Built.GetBelow<Animator>(inactiveToo: true);
                made.HorizontalSpeedCurve = Curve.Linear((0, 1), (0.6f, 0));
                t.Child("Camera", eye => eye.With<Camera>(camera =>
                {
                    (camera.FieldOfView, camera.Far, camera.Clear, camera.Enabled) = (27, 20, ClearMode.Colour, false);
                    made.MannequinCamera = camera;
                }));
            });
    }
}
