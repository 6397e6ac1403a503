using System.Numerics;
using Drelan.Kesh.Global.Mannequin;
using Drelan.Kesh.Mission.Mannequin;
using Drelan.Kesh.Mission.Pets;

namespace Drelan.Kesh.Mission.Gallery;

/// <summary>
/// Provides a pet for the pictures of a gallery. It leaps for joy when the player chooses it. While he looks at it, it leaps, eats or
/// drinks.
/// </summary>
/// <param name="camera">The camera for the pictures. Each of them gets a copy.</param>
public sealed class PetPortraitModel(IPetInfo pet, Camera camera) : IPortraitModel
{
    /// <summary>Seconds for which the pet stands between two animations.</summary>
    private const float PauseSeconds = 1.2f;

    private const string Idle = "Idle";

    private static readonly int[] acts = [PetAnimations.Joy, PetAnimations.Eat, PetAnimations.Drink];

    /// <summary>The figures that have leapt for joy: there is a small and a large picture.</summary>
    private readonly HashSet<Mannequin.Mannequin> greeted = [];

    public Mannequin.Mannequin? CreateMannequin(IMannequinManager mannequins, Vector3 place, Vector2 size, out RenderTexture? texture)
    {
        var figure = mannequins.CreatePetMannequin(pet, place, size, camera, out texture, CameraPointType.Main);
        if (figure?.MannequinCamera is not { } eye)
            return figure;
        eye.Orthographic = !pet.HasPerspectiveCamera();
        (eye.FieldOfView, eye.OrthographicHeight) = (pet.GetCameraFieldOfView(), 2 * pet.GetOrthoSizeForCamera());
        figure.Init();
        figure.SetMannequinRotation(Quaternion.Identity);
        return figure;
    }

    public void Leave(IMannequinManager mannequins, Mannequin.Mannequin figure)
    {
        if (figure.MannequinAnimator is { } animator)
        {
            animator.Speed = 1;
            animator.Rebind();
        }
        mannequins.ReturnPetMannequin((PetMannequin)figure, null);
        greeted.Remove(figure);
    }

    public void Hold(Mannequin.Mannequin figure)
    {
        if (figure.MannequinAnimator is not { } animator)
            return;
        animator.Speed = 0;
        animator.Play(Idle, 0, 0.3f);
        animator.Update(0);
    }

    public void Move(Mannequin.Mannequin figure)
    {
        if (figure.MannequinAnimator is not { } animator)
            return;
        animator.Speed = 1;
        if (greeted.Add(figure))
        {
            figure.SetAnimationTrigger(PetAnimations.Joy);
            return;
        }
        var now = animator.CurrentState();
        if (now.Name == Idle && !animator.IsFading() && now.NormalizedTime * now.Length > PauseSeconds)
            figure.SetAnimationTrigger(acts[figure.Engine.Random.Next(acts.Length)]);
    }
}
