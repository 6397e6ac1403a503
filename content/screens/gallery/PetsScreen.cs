using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Content.Creatures;
using Drelan.Kesh.Mission.Pets;

namespace Drelan.Kesh.Content.Screens;

/// <summary>The screen where the player chooses the pet that accompanies him.</summary>
internal static class PetsScreen
{
    public static void Build(ObjectBuilder screen)
    {
        screen.Inactive().With<PetsPanelView>(out var view, made => made.PreviewCamera = PetPreviews.Eye.Model.Get<Camera>()!)
            .Gallery(out var gallery, [("flat-paw-print", "PETS")], [], columns: 3, actions => actions
                .Element("Take", button => button.Pin(Anchor.Bottom, 0, 0, 482, 74)
                    .Button(out var take, ButtonKind.Red, "TAKE PET", "flat-paw-print", 30)
                    .Kept(_ => view.ApplyButton = take)))
            .Purse(out var gems);
        (view.Gallery, view.Gems) = (gallery, gems);
    }
}
