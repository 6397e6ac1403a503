using System.Numerics;
using Drelan.Kesh.Global.Mannequin;

namespace Drelan.Kesh.Mission.Gallery;

/// <summary>Provides the figure for a picture in a gallery.</summary>
public interface IPortraitModel
{
    /// <summary>Borrows the figure, and a texture of this size.</summary>
    /// <returns>Null if there is no figure.</returns>
    Mannequin.Mannequin? CreateMannequin(IMannequinManager mannequins, Vector3 place, Vector2 size, out RenderTexture? texture);

    void Leave(IMannequinManager mannequins, Mannequin.Mannequin figure);

    /// <summary>Stops the figure in a good pose for a still picture.</summary>
    void Hold(Mannequin.Mannequin figure);

    /// <summary>Lets the figure move. Called in every frame, so that an animation that has ended begins again.</summary>
    void Move(Mannequin.Mannequin figure);
}
