/*
 * Dresses a mannequin as the player for a picture, with one more item toggled or coloured if Look
 * is set. Sit comes first and hands out the figure; Hold then freezes it for a still, or Move
 * keeps it going frame by frame. Leave comes last: it clears the speed and clips that both have
 * set on the animator and gives the figure back.
 */
using System.Numerics;
using Drelan.Kesh.Global.Mannequin;
using Drelan.Kesh.Mission.Customization;
using Drelan.Kesh.Mission.Mannequin;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Mission.Gallery;

/// <summary>The player as he would look with something else, or in the middle of an emote.</summary>
/// <param name="clothes">What he has on.</param>
public sealed class PlayerSitter(IReadOnlyList<string> clothes, CameraPointType view) : ISitter
{
    /// <summary>Where in an emote a still picture is taken, as a share of its length.</summary>
    private const float GoodMoment = 0.35f;

    private static readonly int emoteState = AnimatorGraph.Id("Emote");

    public ICustomizationItem? Look { get; init; }

    public ClipSet? Emote { get; init; }

    /// <summary>What he has on his head stays there.</summary>
    public bool KeepsHat { get; init; }

    public Mannequin.Mannequin? Sit(IMannequinManager mannequins, Vector3 place, Vector2 size, out RenderTexture? texture)
    {
        var figure = mannequins.CreateMannequin(place, size, view, out texture);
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
        // The cast needs a figure of type PlayerMannequin. No texture is passed, so only the
        // figure is returned here.
        mannequins.ReturnMannequin((PlayerMannequin)figure, null);
    }

    public void Hold(Mannequin.Mannequin figure)
    {
        if (figure.MannequinAnimator is not { } animator)
            return;
        (animator.Speed, animator.Clips) = (0, Emote);
        // An emote of 2 seconds is held at 0.35 × 2 = 0.7 seconds.
        if (Emote is not null)
            animator.Play(emoteState, 0, GoodMoment);
        // The speed is 0, so this applies the pose without moving time on.
        animator.Update(0);
    }

    public void Move(Mannequin.Mannequin figure)
    {
        if (figure.MannequinAnimator is not { } animator)
            return;
        animator.Speed = 1;
        // Called again while the emote fades or runs, this leaves it alone; otherwise it would
        // restart at each call. Once the animator has left the emote's state, the emote is started
        // anew.
        if (Emote is null || animator.Clips == Emote && (animator.IsFading() || animator.CurrentState().Id == emoteState))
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
