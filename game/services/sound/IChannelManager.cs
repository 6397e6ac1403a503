using System.Numerics;
using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Global.Sound;

/// <summary>The most sounds of one source template that play at once.</summary>
public readonly record struct SoundChannelSetting(Template SourceIdentifier, int QuantityLimit);

/// <summary>Keeps sounds of one kind from piling up.</summary>
public interface IChannelManager : IBean
{
    /// <summary>Makes room for a sound, if need be by stopping another one. False when it must not play.</summary>
    bool FillChannelWith(RuntimeSoundInfo runtimeSoundInfo, int soundId, Vector3 position);

    void CleatChannelFrom(int soundId);
}
