using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Global.Quality;

/// <summary>How much is drawn, and how finely.</summary>
public interface IQualityManager : IBean, IEventController<QualityChangeEvent, QualityChangeEventParameters>
{
    GraphicsConfig GetGraphicsConfig();

    /// <summary>Metres to the far end of what is drawn.</summary>
    float GetMaxFarClipPlane();
}

/// <summary>Told after a preset or a setting was applied.</summary>
public abstract class QualityChangeEvent : BaseEvent;

/// <param name="ConfigId">Index of the preset.</param>
public readonly record struct QualityChangeEventParameters(int ConfigId);

/// <summary>A graphics preset.</summary>
public sealed record GraphicsConfig
{
    public bool AllowBloom { get; init; } = true;
}
