namespace Drelan.Kesh.Common.EventController;

/// <summary>How long a listener is kept.</summary>
public enum EventContextType
{
    /// <summary>Until a scene of the scene loader's table unloads.</summary>
    Scene = 0,

    /// <summary>Until it is removed.</summary>
    Global = 1,
}
