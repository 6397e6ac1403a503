namespace Drelan.Kesh.Content.Effects;

/// <summary>Particles around a villager who has become better at his work.</summary>
public static class SkillUpEffect
{
    public static readonly ParticleKind Gold = new()
    {
        Burst = 26, Duration = 1.4f, Rate = 34, Life = (0.8f, 1.7f), Size = (0.07f, 0.015f), Start = new(1, 0.82f, 0.4f),
        End = new(1, 0.6f, 0.2f, 0.2f),
        Shines = true, Brightness = 8, Box = new(0.55f, 0.9f, 0.55f), Velocity = new(0, 1.3f, 0), Spread = 0.5f, Drag = 0.6f, Wander = 0.2f,
    };
}
