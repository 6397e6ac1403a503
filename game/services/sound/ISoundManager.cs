using System.Numerics;
using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Global.Sound;

/// <summary>Marks an object that can request quieter sound, such as an open menu.</summary>
public interface ISoundPauseChanger;

/// <summary>
/// Plays the sounds of the content by their keys. Each playing sound has an id; -1 means that nothing was played. Methods ignore
/// the ids of sounds that have ended.
/// </summary>
public interface ISoundManager : IBean
{
    /// <summary>Plays a sound of the user interface once. It can't be stopped.</summary>
    void PlayOneShotUI(string type);

    /// <param name="type">The key of the sound. "None" and an empty key play nothing.</param>
    /// <param name="additionalClipLength">Seconds that the playback lasts longer than its clip.</param>
    int Play(string type, float additionalClipLength = 0);

    int Play(string type, Vector3 position, float additionalClipLength = 0);

    /// <summary>Plays a sound that follows an object.</summary>
    int Play(string type, Transform targetTransform, float additionalClipLength = 0);

    /// <summary>Fades out a playing sound while a new one fades in. Returns the id of the new sound.</summary>
    /// <param name="time">Duration of the fade, in seconds of real time.</param>
    int CrossfadeTo(int playbackId, string type, float time);

    /// <summary>
    /// Returns the distance of the sound from the point in metres, multiplied by its spatial blend. Infinity if the sound has
    /// ended.
    /// </summary>
    float GetDistanceToPoint(int playbackId, Vector3 point);

    /// <summary>Returns the remaining seconds. Infinity for a loop, 0 if the sound has ended.</summary>
    float GetTimeToEnd(int playbackId);

    /// <summary>Returns the time at which the sound started, in seconds of <see cref="GameClock.UnscaledTime"/>.</summary>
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

    /// <summary>Requests quieter sound or withdraws the request. The sound stays quieter while there is at least one request.</summary>
    void SetPause(ISoundPauseChanger pauseChanger, bool isPaused);

    float GetMusicVolume();

    float GetSoundVolume();

    float GetVoicesVolume();

    float GetEffectVolume();

    bool GetEnableSoundStatus();

    /// <summary>Sets the volume of the music, from 0 to 1. All volumes and the switch for sounds are kept between runs.</summary>
    void SetMusicVolume(float volume);

    void SetSoundVolume(float volume);

    void SetVoicesVolume(float volume);

    void SetEffectVolume(float volume);

    void SetEnableSoundsStatus(bool status);

    /// <summary>Sets the position in the clip, in seconds.</summary>
    void SetPlayTime(int playbackId, float time);

    float GetPlayTime(int playbackId);
}
