using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.Mannequin;

namespace Drelan.Kesh.Mission.Pets;

/// <summary>A kind of pet.</summary>
public interface IPetInfo : IInfo
{
    /// <summary>Name of the icon.</summary>
    string GetIcon();

    /// <summary>Text key of the name.</summary>
    string GetTitle();

    /// <summary>Kinds of food that it eats.</summary>
    List<string> GetFoodTypes();

    /// <summary>Text key.</summary>
    string GetDescription();

    bool CanFlight();

    /// <summary>The template of its preview, if it has one.</summary>
    PetMannequin? GetMannequin();

    bool HasPerspectiveCamera();

    /// <summary>Degrees, for a preview in perspective.</summary>
    float GetCameraFieldOfView();

    /// <summary>Half the height of the picture in metres, for any other preview.</summary>
    float GetOrthoSizeForCamera();
}
