using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.Mannequin;

namespace Drelan.Kesh.Mission.Pets;

/// <summary>A kind of pet.</summary>
public interface IPetInfo : IInfo
{
    /// <summary>The template of its preview, if it has one.</summary>
    PetMannequin? GetMannequin();
}
