namespace Drelan.Kesh.Common.EventController;

/// <summary>How long an event listener is kept.</summary>
public enum EventContextType
{
    /// <summary>Until a scene that is listed in the scene loader's table is unloaded.</summary>
    Scene = 0,

    /// <summary>Until the listener is removed.</summary>
    Global = 1,
}
