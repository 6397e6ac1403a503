using Drelan.Kesh.Global.Preferences;

namespace Drelan.Kesh.Global.Sound;

/// <summary>One of the player's volume settings. It is kept between runs and applied to a group of sounds.</summary>
internal sealed class SoundVolume(string key, string group, float defaultValue)
{
    public float Value { get; private set; }

    public void Load(IPreferenceManager preferenceManager, Audio audio) =>
        Set(preferenceManager.LoadValue(key, defaultValue), preferenceManager, audio);

    public void Set(float value, IPreferenceManager preferenceManager, Audio audio)
    {
        Value = value;
        audio.Group(group).Volume = Decibels(value);
        preferenceManager.SaveValue(key, value);
    }

    public static float Decibels(float volume) => volume < 1e-4f ? AudioGroup.Silent : 20 * MathF.Log10(volume);
}
