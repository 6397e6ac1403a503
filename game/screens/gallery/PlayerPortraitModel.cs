using System.Numerics;
using Drelan.Kesh.Global.Mannequin;
using Drelan.Kesh.Mission.Customization;
using Drelan.Kesh.Mission.Mannequin;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Mission.Gallery;

/// <summary>Provides the player's figure for the pictures of a gallery, with another look or during an emote.</summary>
/// <param name="clothes">Tags of the clothes that the figure wears.</param>
public sealed class PlayerPortraitModel(IReadOnlyList<string> clothes, CameraPointType view) : IPortraitModel
{
    /// <summary>Where in an emote a still picture is taken, as a share of its length.</summary>
    private const float GoodMoment = 0.35f;

    private const string EmoteState = "Emote";

    /// <summary>
    /// Offset of the camera, in metres. It moves the camera from a view of the whole bust to one that shows how a beard is cut.
    /// </summary>
    private static readonly Vector3 nearer = new(0, 0.13f, 0.5f);

    public ICustomizationItem? Look { get; init; }

    public ClipSet? Emote { get; init; }

    /// <summary>Whether the figure keeps its hat on.</summary>
    public bool KeepsHat { get; init; }

    public Mannequin.Mannequin? CreateMannequin(IMannequinManager mannequins, Vector3 place, Vector2 size, out RenderTexture? texture)
    {
        var figure = mannequins.CreateMannequin(place, size, view, out texture);
        if (view == CameraPointType.Head && figure.MannequinCamera is { Transform: var eye })
            eye.Position += eye.ToWorldDirection(nearer);
        figure.Dress(clothes);
        if (!KeepsHat)
            figure.HideHat();
        if (Look is { } look)
            PutOn(figure, look);
        return figure;
    }

    public void Leave(IMannequinManager mannequins, Mannequin.Mannequin figure)
    {
        if (figure.MannequinAnimator is { } animator)
        {
            (animator.Speed, animator.Clips) = (1, null);
            animator.Rebind();
        }
        mannequins.ReturnMannequin((PlayerMannequin)figure, null);
    }

    public void Hold(Mannequin.Mannequin figure)
    {
        if (figure.MannequinAnimator is not { } animator)
            return;
        (animator.Speed, animator.Clips) = (0, Emote);
        if (Emote is not null)
            animator.Play(EmoteState, 0, GoodMoment);
        animator.Update(0);
    }

    public void Move(Mannequin.Mannequin figure)
    {
        if (figure.MannequinAnimator is not { } animator)
            return;
        animator.Speed = 1;
        if (Emote is null || animator.Clips == Emote && (animator.IsFading() || animator.CurrentState().Name == EmoteState))
            return;
        ((PlayerMannequin)figure).Emote(Emote);
    }

    private static void PutOn(PlayerMannequin figure, ICustomizationItem look)
    {
        if (!look.IsPaint())
            figure.ToggleCustomization(look.GetName());
        else if (look.GetSlot() == ModelSubmeshSlot.Hair)
            figure.SetHairColor(look.GetName());
        else
            figure.SetFaceVegetationColor(look.GetName());
    }
}
