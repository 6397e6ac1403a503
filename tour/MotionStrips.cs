using System.Numerics;
using Drelan.Kesh.Content.Puppets;
using Drelan.Kesh.Content.Sky;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tour;

/// <summary>Shows how the player's avatar moves. Each row is a movement in eight moments, from its start on the left to its end.</summary>
internal static class MotionStrips
{
    private const int Moments = 8;
    private const float Apart = 1.5f;
    private const float Storey = 2.4f;

    private static readonly Mesh shelf = new(mesh => mesh.Box(new(0, -0.04f, 0), new(Moments * Apart, 0.08f, 2.4f), Color.Hex("#7f9a4e")));

    private static readonly string[] blows = ["Attack0", "Attack1", "Attack2"];

    public static IEnumerable<Stop> Stops =>
    [
        Strip("run", new("Move", Forward: 0.5f), new("Move", Forward: 1), new("Move", Forward: 1.5f)),
        Strip("leap", new("Leap Air Land"), new("Dash"), new("Move", Forward: -0.5f)),
        Strip("fists", Blows(WeaponType.Fist)),
        Strip("club", Blows(WeaponType.WoodenClub)),
        Strip("axe", Blows(WeaponType.FlintAxe)),
        Strip("blade", Blows(WeaponType.Sword)),
        Strip("spear", Blows(WeaponType.FlintSpear)),
        Strip("bow", Blows(WeaponType.QualityBow)),
        Strip("gather", new("Collect", WeaponType.FlintAxe, ToolClips.Axe), new("Collect", WeaponType.Pick, ToolClips.Pickaxe),
            new("Collect", WeaponType.FlintKnife, ToolClips.Knife)),
        Strip("rest", new("Collect", Clips: ToolClips.ByHand), new("Sleep", Yaw: 180), new("Die")),
        Strip("pauses", new("Waiting", Clips: VillageClips.Stretching), new("Waiting", Clips: VillageClips.Peering),
            new("AtWork", Clips: VillageClips.Wiping)),
        Strip("guard", new("FightIdle", WeaponType.Sword, Shield: true), new("Move", WeaponType.FlintSpear, Forward: 1),
            new("Move", WeaponType.QualityBow, Forward: 1)),
    ];

    private static Row[] Blows(string weapon) => [.. blows.Select(blow => new Row(blow, weapon))];

    private static Stop Strip(string name, params Row[] rows) => Stop.View(
        $"motion-{name}", Figures.Lawn, new(0, 4.6f, -34), new(0, 3.3f, -2.5f), engine =>
        {
            Renderer.Of(engine).Light = LightSets.Day;
            for (var row = 0; row < rows.Length; row++)
            {
                // The rows rise like stairs, so that none lies in the shadow of another.
                var (height, depth) = ((rows.Length - 1 - row) * Storey, row * -2.5f);
                engine.Scenes.Active.Add(new ObjectBuilder(new SceneObject("Shelf")).At(0, height, depth).Piece(shelf));
                for (var i = 0; i < Moments; i++)
                    Show(engine, rows[row], i / (float)Moments, new((i - (Moments - 1) / 2f) * Apart, height, depth));
            }
        },
        fieldOfView: 14.2f);

    private static void Show(GameEngine engine, Row row, float share, Vector3 at)
    {
        var states = row.States.Split(' ');
        var (state, time) = (states[(int)(share * states.Length)], share * states.Length % 1);
        Figures.Place(engine, People.Player, HumanGraph.All, at, row.Yaw, animator =>
        {
            animator.Clips = row.Clips ?? HandItems.ClipsOf(row.Held);
            animator.SetFloat("Forward", row.Forward);
            var strikes = blows.Contains(state);
            animator.Play(strikes ? "FightIdle" : state, 0, time);
            if (strikes)
                animator.Play(state, 1, time);
            animator.SetLayerWeight(1, strikes ? 1 : 0);
            animator.SetLayerWeight(2, row.Shield ? 1 : 0);
        }, row.Held, row.Shield ? WeaponType.BoardShield : null);
    }

    /// <param name="States">The animator's states, one after the other.</param>
    private sealed record Row(string States, string Held = WeaponType.Fist, ClipSet? Clips = null, float Forward = 0, bool Shield = false,
        float Yaw = 115);
}
