using System.Numerics;
using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Global.Sound;

/// <summary>The most sounds of a source template that can play at once.</summary>
public readonly record struct SoundChannelSetting(Template SourceIdentifier, int QuantityLimit);

/// <summary>Limits how many sounds of a kind play at once.</summary>
public interface IChannelManager : IBean
{
    /// <summary>Adds a sound to its channel and stops another one if necessary. Returns false if the new sound must not play.</summary>
    bool FillChannelWith(RuntimeSoundInfo runtimeSoundInfo, int soundId, Vector3 position);

    void CleatChannelFrom(int soundId);
}
