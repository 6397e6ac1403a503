using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.Mannequin;

namespace Drelan.Kesh.Mission.Pets;

/// <summary>The data of a type of pet.</summary>
public interface IPetInfo : IInfo
{
    /// <summary>Name of the icon.</summary>
    string GetIcon();

    /// <summary>Translation key of the name.</summary>
    string GetTitle();

    /// <summary>The kinds of food that the pet eats.</summary>
    List<string> GetFoodTypes();

    /// <summary>Translation key of the description.</summary>
    string GetDescription();

    bool CanFlight();

    /// <summary>The model of the pet's preview, or null if it has none.</summary>
    PetMannequin? GetMannequin();

    bool HasPerspectiveCamera();

    /// <summary>Field of view for a preview in perspective, in degrees.</summary>
    float GetCameraFieldOfView();

    /// <summary>Half the height of the picture for a preview without perspective, in metres.</summary>
    float GetOrthoSizeForCamera();
}
