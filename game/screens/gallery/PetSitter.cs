using System.Numerics;
using Drelan.Kesh.Global.Mannequin;
using Drelan.Kesh.Mission.Mannequin;
using Drelan.Kesh.Mission.Pets;

namespace Drelan.Kesh.Mission.Gallery;

/// <summary>A pet that leaps for joy when one looks at it.</summary>
/// <param name="camera">Of which each picture gets its own.</param>
public sealed class PetSitter(IPetInfo pet, Camera camera) : ISitter
{
    /// <summary>How long it stands between two acts.</summary>
    private const float Seconds = 1.2f;

    private static readonly int idle = AnimatorGraph.Id("Idle");
    private static readonly int[] acts = [AnimatorGraph.Id("Joy"), AnimatorGraph.Id("Eat"), AnimatorGraph.Id("Drink")];

    public Mannequin.Mannequin? Sit(IMannequinManager mannequins, Vector3 place, Vector2 size, out RenderTexture? texture)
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
    }

    public void Hold(Mannequin.Mannequin figure)
    {
        if (figure.MannequinAnimator is not { } animator)
            return;
        animator.Speed = 0;
        animator.Play(idle, 0, 0.3f);
        animator.Update(0);
    }

    public void Move(Mannequin.Mannequin figure)
    {
        if (figure.MannequinAnimator is not { } animator)
            return;
        animator.Speed = 1;
        var now = animator.CurrentState();
        if (now.Id == idle && !animator.IsFading() && now.NormalizedTime * now.Length > Seconds)
            figure.SetAnimationTrigger(acts[figure.Engine.Random.Next(acts.Length)]);
    }
}
