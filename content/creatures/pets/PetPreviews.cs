using Drelan.Kesh.Content.Puppets;
using Drelan.Kesh.Mission.Mannequin;

namespace Drelan.Kesh.Content.Creatures;

/// <summary>The pets on screens. They are shown a little from the side, so that the length of the tail can be seen.</summary>
public static class PetPreviews
{
    public const float FieldOfView = 27;

    /// <summary>The camera of a pet's picture. Each picture uses its own copy.</summary>
    public static readonly Template Eye = new("Previews/PetCamera", t => t.With<Camera>(camera =>
        (camera.FieldOfView, camera.Far, camera.Clear, camera.Enabled) = (FieldOfView, 20, ClearMode.Colour, false)));

    public static Template Of(string pet) => new($"Previews/{pet}", t =>
    {
        var (kind, graph) = (Puppets.Creatures.Pet(pet).Kind, Puppets.Creatures.Pet(pet).Graph);
        var (stand, eye) = (new SceneObject("Stand"), new SceneObject("Eye"));
        var away = 0.7f + kind.Height * 2.2f;
        return t
            .Child(stand, o => o.Child("Figure", figure => figure.Turned(-40).Figure(kind, graph)))
            .Child(eye, o => o.At(0, kind.Height * 0.52f + away * 0.135f, away).Turned(180, 7.7f))
            .With<PetMannequin>(made =>
            {
                made.CameraPoints = [new(CameraPointType.Main, eye)];
                (made.MannequinTransform, made.MannequinAnimator) = (stand.Transform, stand.GetBelow<Animator>(inactiveToo: true));
                made.HorizontalSpeedCurve = Curve.Linear((0, 1), (0.6f, 0));
            });
    });
}
