using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.Mannequin;

namespace Drelan.Kesh.Mission.Pets;

/// <param name="PetType">Tag of the pet's type, which is also the name of its template.</param>
public sealed record PetInfo([property: SelectiveString("PetTypes")] string PetType) : IPetInfo
{
    public string Icon { get; init; } = "";

    public string Title { get; init; } = "";

    public string DescriptionKey { get; init; } = "";

    [SelectiveString("FoodTypes")]
    public IReadOnlyList<string> FoodTypes { get; init; } = [];

    /// <summary>Whether the pet may leave the ground.</summary>
    public bool Flies { get; init; }

    /// <summary>Template of the preview, which contains a <see cref="PetMannequin"/>.</summary>
    public Template? Preview { get; init; }

    public bool InPerspective { get; init; }

    public float CameraFieldOfView { get; init; } = 60;

    public float OrthoSizeForCamera { get; init; } = 1.2f;

    public string GetName() => PetType;

    public string GetIcon() => Icon;

    public string GetTitle() => Title;

    public List<string> GetFoodTypes() => [.. FoodTypes];

    public string GetDescription() => DescriptionKey;

    public bool CanFlight() => Flies;

    public PetMannequin? GetMannequin() => Preview?.Model.Get<PetMannequin>();

    public bool HasPerspectiveCamera() => InPerspective;

    public float GetCameraFieldOfView() => CameraFieldOfView;

    public float GetOrthoSizeForCamera() => OrthoSizeForCamera;
}

public sealed class PetsDatabase(IEnumerable<PetInfo> entities) : Database<PetInfo>(entities);
