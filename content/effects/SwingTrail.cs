using System.Numerics;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Content.Effects;

/// <summary>
/// A ribbon that a weapon leaves in the air behind it, and that is gone before the next blow. Only a fast weapon leaves one, so the
/// ribbon does not show at the start and the end of a swing.
/// </summary>
public sealed class SwingTrail : Component
{
    /// <summary>Seconds for which a place of the weapon stays in the ribbon.</summary>
    private const float TrailSeconds = 0.13f;

    private const int Fineness = 4;

    /// <summary>
    /// Largest distance from the middle of the ribbon to its edges, in metres. Behind a long spear, a broader ribbon would hide
    /// the fighter.
    /// </summary>
    private const float MaxHalfWidth = 0.13f;

    private readonly List<(Vector3 Place, double Time)> places = [];
    private LineRenderer line = null!;

    /// <summary>
    /// The thing that leaves the ribbon, such as a paw. If it is null, the component follows the weapon in the right hand of
    /// the figure above it.
    /// </summary>
    public Transform? Point { get; set; }

    /// <summary>Middle of the blade relative to <see cref="Point"/>, and half of the blade's length.</summary>
    public (Vector3 Middle, float Half) Blade { get; set; } = (default, 0.12f);

    public Color Colour { get; set; } = new(1, 0.97f, 0.88f);

    protected override void OnCreated() => line = SceneObject.Get<LineRenderer>() ?? SceneObject.Add<LineRenderer>();

    protected override void OnEnabled()
    {
        places.Clear();
        line.Points.Clear();
        if (SceneObject.GetAbove<PlayerClothesHelper>()?.RightHand?.GetBelow<PlayerWeapon>() is { } weapon)
            (Point, Blade) = (weapon.Transform, Measure(weapon.SceneObject.Get<MeshRenderer>()?.Mesh));
    }

    protected override void OnLateUpdate()
    {
        if (Point is null)
            return;
        var now = Engine.Clock.Time;
        while (places.Count > 0 && now - places[^1].Time > TrailSeconds)
            places.RemoveAt(places.Count - 1);
        places.Insert(0, (Point.ToWorld(Blade.Middle), now));
        Draw();
        var speed = Vector3.Distance(places[0].Place, places[^1].Place) / MathF.Max((float)(now - places[^1].Time), 0.01f);
        var strength = Maths.SmoothStep(3, 8, speed);
        (line.StartColour, line.EndColour) = (Colour.WithAlpha(0.75f * strength), Colour.WithAlpha(0));
        // A cut leaves a broad ribbon, a thrust a thin one.
        var across = Vector3.Cross(Maths.Normal(places[0].Place - places[^1].Place), Point.Forward).Length();
        (line.StartWidth, line.EndWidth) = (Blade.Half * 2 * MathF.Max(across, 0.3f), Blade.Half * 0.5f);
    }

    /// <summary>Returns the outer half of a weapon, which cuts the air. Weapons lie along z, with the grip at their origin.</summary>
    private static (Vector3 Middle, float Half) Measure(Mesh? mesh)
    {
        if (mesh is null)
            return (new(0, 0, 0.05f), 0.09f);
        var half = MathF.Min(0.28f * mesh.Data.High.Z, MaxHalfWidth);
        return (new(0, 0, mesh.Data.High.Z - half), half);
    }

    /// <summary>Draws a smooth curve through the places. At few frames per second, straight pieces would show corners.</summary>
    private void Draw()
    {
        line.Points.Clear();
        for (var i = 0; i + 1 < places.Count; i++)
            for (var part = 0; part < Fineness; part++)
                line.Points.Add(Between(At(i - 1), At(i), At(i + 1), At(i + 2), part / (float)Fineness));
        if (places.Count > 1)
            line.Points.Add(places[^1].Place);
    }

    private Vector3 At(int i) => places[Math.Clamp(i, 0, places.Count - 1)].Place;

    private static Vector3 Between(Vector3 before, Vector3 from, Vector3 to, Vector3 after, float share) =>
        from + 0.5f * share * (to - before + share * (2 * before - 5 * from + 4 * to - after + share * (3 * (from - to) + after - before)));
}
