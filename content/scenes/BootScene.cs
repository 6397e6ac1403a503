using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Consent;

namespace Drelan.Kesh.Content;

/// <summary>Asks for the player's consent before the services start. The scene passes unseen if there is nothing to ask.</summary>
public static class BootScene
{
    [Scene(GameContent.FirstScene)]
    public static void Build(SceneBuilder s)
    {
        PrivacyPolicyManager policy = null!;
        s.Object(InterfaceBuilding.Element("Canvas"), canvas => canvas.With<Canvas>().With(out policy)
            .Element("Evening", sky => sky.Picture(new EveningForest()))
            .Privacy(policy));
        s.Object("Consent", o => o.With<ConsentManager>(consent => consent.PrivacyPolicyManager = policy));
    }

    private static void Privacy(this ObjectBuilder canvas, PrivacyPolicyManager policy)
    {
        policy.PolicyLink = Path.Combine(AppContext.BaseDirectory, "privacy-policy.html");
        canvas.Element("Privacy", panel => policy.Panel = panel.Inactive().Pin(Anchor.Centre, 0, 0, 980, 560).Linen()
            .Element("Greeting", greeting => greeting.Kept(built => policy.Greeting = built)
                .Element("Band", part => part.Pin(Anchor.Top, 0, 34, 880, 56).Stitched(Embroidery.Birds, 4))
                .Element("Title", part => part.Pin(Anchor.Top, 0, 120, 880, 70).Title("Kesh", 60, Theme.Red, Anchor.Centre))
                .Element("Message", part => part.Pin(Anchor.Centre, 0, 18, 760, 130).Text(out var message, "", 32, align: Anchor.Centre)
                    .Label(label => (label.Wraps, policy.Text) = (true, message))))
            .Element("Letter", letter => letter.Pin(Anchor.Top, 0, 34, 860, 304).Inactive().Kept(built => policy.Letter = built)
                .Scrolls(out _, list => list.Column(padding: new(0, 0, 24, 0))
                    .Element("Words", text => text.Fits(Fit.Height).Paragraph("", 25).Kept<Label>(label => policy.PolicyText = label))))
            .Element("Accept", part => part.Pin(Anchor.Bottom, 0, 130, 420, 76)
                .Button(ButtonKind.Red, "Accept and play", clicked: policy.AcceptButtonClicked).With<DefaultButton>())
            .Element("Read", part => part.Pin(Anchor.Bottom, -200, 42, 360, 60)
                .Button(ButtonKind.Outlined, "Read the policy", size: 24, clicked: policy.ShowPrivatePolicyClicked))
            .Element("Close", part => part.Pin(Anchor.Bottom, 200, 42, 360, 60)
                .Button(ButtonKind.Outlined, "Leave", size: 24, clicked: policy.CloseButtonClicked)));
    }
}
