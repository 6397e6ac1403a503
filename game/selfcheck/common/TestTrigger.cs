namespace Drelan.Kesh.Common.TestHelpers;

/// <summary>Remembers that something has entered its trigger.</summary>
public sealed class TestTrigger : Component
{
    public bool TriggerChecked { get; private set; }

    protected override void OnTriggerEntered(Collider other) => TriggerChecked = true;
}
