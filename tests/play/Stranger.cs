using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Input;
using Drelan.Kesh.Content;
using Drelan.Kesh.Global.Consent;
using Drelan.Kesh.Global.GameStart;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Tests.Play;

/// <summary>Somebody who plays the real game from its first scene on, through what a player has: screens and inputs.</summary>
internal sealed class Stranger : IDisposable
{
    public Stranger(string? saveFolder = null)
    {
        Game = new TestGame(new() { SaveFolder = saveFolder }, GameContent.AddTo);
        Game.Open(GameContent.FirstScene);
    }

    public TestGame Game { get; }

    public NetworkPlayer? Avatar => Game.In(() => SceneContext.Instance.GetBean<IPlayerManager>().GetLocalPlayer());

    public Vector3 Position => Game.In(() => Avatar!.Transform.Position);

    public void AcceptPrivacy()
    {
        PrivacyPolicyManager? policy = null;
        Game.Until(() => IsIn("MenuScene") || FindPolicy() is { Panel.Active: true }, what: "The privacy screen or the menu");
        if (policy is not null)
            Game.In(policy.AcceptButtonClicked);
        Game.Until(() => IsIn("MenuScene"), what: "The menu");

        PrivacyPolicyManager? FindPolicy() => policy =
            Game.Engine.Scenes.Active.Roots.Select(root => root.GetBelow<PrivacyPolicyManager>()).FirstOrDefault(found => found is not null);
    }

    public void PlayAlone()
    {
        Game.In(() => GlobalContext.Instance.GetBean<IGameStartManager>().StartGame(GameStartType.Offline, ""));
        Game.Until(() => IsIn("GameScene") && Avatar?.GetRigidbody().IsKinematic == false, seconds: 90, what: "The player on the ground");
        Game.AssertNoBeanWaits();
    }

    public void Press(InputType input, float value = 1) => Game.In(() => Game.Bean<IInputManager>().RaiseInputEvent(input, value));

    public void Dispose() => Game.Dispose();

    private bool IsIn(string scene) => Game.Engine.Scenes.Active is { IsLoaded: true } active && active.Name == scene;
}
