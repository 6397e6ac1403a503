using System.Numerics;
using Drelan.Kesh.Global.Mannequin;

namespace Drelan.Kesh.Mission.Gallery;

/// <summary>Sends a figure to have its picture taken.</summary>
public interface ISitter
{
    /// <summary>Borrows the figure and a picture of that size.</summary>
    /// <returns>None when there is nobody to be seen.</returns>
    Mannequin.Mannequin? Sit(IMannequinManager mannequins, Vector3 place, Vector2 size, out RenderTexture? texture);

    void Leave(IMannequinManager mannequins, Mannequin.Mannequin figure);

    /// <summary>Stands still in a good moment.</summary>
    void Hold(Mannequin.Mannequin figure);

    /// <summary>Begins to move. Called in every frame, so that what has ended begins again.</summary>
    void Move(Mannequin.Mannequin figure);
}
