using Drelan.Kesh.Global.Consent;

namespace Drelan.Kesh.Content;

/// <summary>Asks for what has to be agreed to before the services start. Mostly it passes unseen.</summary>
public static class BootScene
{
    private static readonly Color ink = Color.Hex("2A1D14");

    [Scene(GameContent.FirstScene)]
    public static void Build(SceneBuilder s)
    {
        PrivacyPolicyManager policy = null!;
        s.Object(InterfaceBuilding.Element("Canvas"), canvas => canvas.With<Canvas>().With(out policy).Element("Privacy", panel =>
        {
            policy.Panel = panel.Inactive();
            panel.With<Image>(image => image.Color = Color.Hex("EFE6D0"))
                .Element("Message", part => part.Pin(Anchor.Centre, 0, 120, 900, 200).With<Label>(label =>
                {
                    policy.Text = label;
                    (label.Size, label.Wraps, label.Align, label.Color) = (36, true, Anchor.Centre, ink);
                }))
                .Element("Accept", part => part.Pin(Anchor.Centre, 230, -80, 420, 84).Button("Accept", policy.AcceptButtonClicked))
                .Element("Read", part => part.Pin(Anchor.Centre, -230, -80, 420, 84).Button("Read the policy", policy.ShowPrivatePolicyClicked))
                .Element("Close", part => part.Pin(Anchor.Centre, 0, -190, 420, 84).Button("Leave the game", policy.CloseButtonClicked));
        }));
        policy.PolicyLink = Path.Combine(AppContext.BaseDirectory, "privacy-policy.html");
        s.Object("Consent", o => o.With<ConsentManager>(consent => consent.PrivacyPolicyManager = policy));
    }

    private static ObjectBuilder Button(this ObjectBuilder element, string text, Action clicked) => element
        .With<Image>(image => image.Color = Color.Hex("A6281E"))
        .With<Button>(button => button.Clicked = clicked)
        .Element("Text", part => part.With<Label>(label =>
            (label.Text, label.Size, label.Align, label.Color) = (text, 30, Anchor.Centre, Color.White)));
}
