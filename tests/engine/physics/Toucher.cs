namespace Drelan.Kesh.Tests.Engine.Physics;

/// <summary>Writes down every touch that the engine reports to it.</summary>
public sealed class Toucher : Component
{
    public List<string> Told { get; } = [];

    public Collision LastCollision { get; private set; }

    protected override void OnStart() => Told.Add("start");

    protected override void OnTriggerEntered(Collider other) => Told.Add($"+{other.SceneObject.Name}");

    protected override void OnTriggerStayed(Collider other) => Told.Add($"={other.SceneObject.Name}");

    protected override void OnTriggerLeft(Collider other) => Told.Add($"-{other.SceneObject.Name}");

    protected override void OnCollisionEntered(Collision collision)
    {
        LastCollision = collision;
        Told.Add($"hit {collision.Other.SceneObject.Name}");
    }

    protected override void OnCollisionLeft(Collision collision) => Told.Add($"off {collision.Other.SceneObject.Name}");

    public string Take()
    {
        var told = string.Join(' ', Told);
        Told.Clear();
        return told;
    }
}
