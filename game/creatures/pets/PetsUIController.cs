/*
 * Passes the panel's requests on to the pets manager and the database and keeps no state of its
 * own; a pet applied here is saved too, so it comes back in the next session.
 */
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.Pets;

[Singleton]
[PostResolveDependency(typeof(IDatabaseManager))]
public sealed class PetsUIController : BaseUIController, IPetsUIController
{
    [Inject] private readonly IPetsManager petsManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;

    public void PostResolved() { }

    public List<IPetInfo> GetPets() => databaseManager.GetAllInfoByType<IPetInfo>();

    public void ApplyPet(string petName) => petsManager.SpawnPet(petName, saveState: true);

    public string? GetCurrentPet() => petsManager.GetCurrentPet();
}
