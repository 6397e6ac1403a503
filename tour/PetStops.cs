using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Input;
using Drelan.Kesh.Mission.Pets;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tour;

/// <summary>Dogs and cats with their owner.</summary>
internal static class PetStops
{
    public static IEnumerable<Stop> Stops =>
    [
        GameScreensTour.Play("pet-walk", _ =>
        {
            Bean<IPetsManager>().SpawnPet(PetType.Dog1, saveState: false);
            Bean<IInputManager>().RaiseInputEvent(InputType.VerticalMove, 1);
        }),
        With("pet-stroke", PetType.Dog2, pet => pet.Pet()),
        With("pet-lift", PetType.Cat2, pet => pet.PickUp()),
    ];

    /// <summary>Returns a stop that shows a pet and its owner from the side, while the pet does something.</summary>
    private static Stop With(string name, string pet, Action<PetController> act) => GameScreensTour.Play(name, engine =>
    {
        Bean<IPetsManager>().SpawnPet(pet, saveState: false);
        Bean<IPlayerManager>().SetLocalPlayerLookDirection(Vector3.UnitX);
        SceneContext.Instance.After(0.6f, () =>
            act(engine.Scenes.Active.Roots.Select(root => root.Get<PetController>()).First(found => found is not null)!));
    });

    private static T Bean<T>() where T : class, IBean => SceneContext.Instance.GetBean<T>();
}
