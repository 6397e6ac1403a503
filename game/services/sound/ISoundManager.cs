using System.Numerics;
using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Global.Sound;

/// <summary>Whoever asks for the paused sound, such as an open menu.</summary>
public interface ISoundPauseChanger;

/// <summary>
/// Plays the sounds of the content by their keys. A playing sound has a number; -1 means that nothing plays, and asking
/// about a number that is gone does nothing.
/// </summary>
public interface ISoundManager : IBean
{
    /// <summary>Plays a sound of the interface once; it can't be stopped.</summary>
    void PlayOneShotUI(string type);

    /// <param name="type">The sound's key; "None" and an empty one play nothing.</param>
    /// <param name="additionalClipLength">Seconds that the playback lasts beyond its clip.</param>
    int Play(string type, float additionalClipLength = 0);

    int Play(string type, Vector3 position, float additionalClipLength = 0);

    /// <summary>Plays a sound that follows something.</summary>
    int Play(string type, Transform targetTransform, float additionalClipLength = 0);

    /// <summary>Fades a playing sound out while a new one fades in.</summary>
    /// <param name="time">Seconds of unscaled time.</param>
    int CrossfadeTo(int playbackId, string type, float time);

    /// <summary>Metres to the point, as far as the sound is a spatial one; infinity for none.</summary>
    float GetDistanceToPoint(int playbackId, Vector3 point);

    /// <summary>Seconds left; infinity for a loop, 0 for none.</summary>
    float GetTimeToEnd(int playbackId);

    /// <summary>Unscaled time of its start.</summary>
    float GetCreationTime(int playbackId);

    bool IsPlaying(int playbackId);

    void Stop(int playbackId);

    void StopAll();

    void SetPitch(int playbackId, float pitch);

    void SetVolume(int playbackId, float volume);

    void SetSpatialBlend(int playbackId, float spatialBlend);

    void SetParams(int playbackId, float volume, float pitch);

    void SetTarget(int playbackId, Transform target);

    void SetPosition(int playbackId, Vector3 position);

    /// <summary>The sound stays in its paused state while anybody asks for it.</summary>
    void SetPause(ISoundPauseChanger pauseChanger, bool isPaused);

    float GetMusicVolume();

    float GetSoundVolume();

    float GetVoicesVolume();

    float GetEffectVolume();

    bool GetEnableSoundStatus();

    /// <summary>Volumes go from 0 to 1 and are kept between runs.</summary>
    void SetMusicVolume(float volume);

    void SetSoundVolume(float volume);

    void SetVoicesVolume(float volume);

    void SetEffectVolume(float volume);

    void SetEnableSoundsStatus(bool status);

    /// <summary>Moves to a place in the clip, in seconds.</summary>
    void SetPlayTime(int playbackId, float time);

    float GetPlayTime(int playbackId);
}
