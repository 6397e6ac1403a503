namespace Drelan.Kesh.Common.TestHelpers;

/// <summary>Records whether anything has entered the trigger.</summary>
public sealed class TestTrigger : Component
{
    public bool TriggerChecked { get; private set; }

    protected override void OnTriggerEntered(Collider other) => TriggerChecked = true;
}
