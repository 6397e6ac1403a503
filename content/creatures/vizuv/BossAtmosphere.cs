using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Content.Items;
using Drelan.Kesh.Content.Player;
using Drelan.Kesh.Content.Sky;
using Drelan.Kesh.Content.Sounds;
using Drelan.Kesh.Content.Story;
using Drelan.Kesh.Global.Sound;
using Drelan.Kesh.Mission.Boss;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Creatures;

/// <summary>
/// Changes the sky, the music and the camera while Vizuv, the lord of the pond, is there. Players who are far away notice
/// nothing.
/// </summary>
public sealed class BossAtmosphere : Component
{
    /// <summary>Seconds from Vizuv's call to his roar, when sky and music begin to change.</summary>
    private const float RoarDelay = 2.9f;

    /// <summary>Distance in metres from the pond's middle up to which players see and hear the effects.</summary>
    private const float EffectDistance = 90;

    /// <summary>Distance in metres to Vizuv below which the camera moves back, as he would not fit into the picture.</summary>
    private const float CameraBackDistance = 15;

    private BossArena arena = null!;
    private Volume sky = null!;
    private AudioSource music = null!;
    private Ambience[] woods = [];
    private QuietMusic[] tunes = [];
    private float since;
    private bool standsBack;

    protected override void OnCreated()
    {
        arena = SceneObject.Get<BossArena>()!;
        sky = SceneObject.Add<Volume>(made => (made.Light, made.Priority, made.Weight) = (LightSets.Wrath, 5, 0));
        music = SceneObject.Add<AudioSource>(made =>
            (made.Group, made.Sound, made.Loops, made.Volume) = (SoundManager.MusicGroup, Melodies.Fight, true, 0));
    }

    protected override void OnUpdate()
    {
        if (arena.Boss is null && sky.Weight == 0)
        {
            // Removes the mist also for players who were far away when Vizuv left, or who died and woke up at home.
            if (arena.EngageEffectsHolder is { ActiveSelf: true } mist)
                mist.SetActive(false);
            return;
        }
        since = arena.Boss is null ? 0 : since + Engine.Clock.Delta;
        var player = SceneContext.Instance.GetBean<IPlayerManager>().GetLocalPlayerPosition();
        var isNear = Vector3.Distance(player, Transform.Position) < EffectDistance;
        Stand(back: arena.Boss is { } lord && Vector3.Distance(player, lord.Transform.Position) < CameraBackDistance);
        var before = sky.Weight;
        sky.Weight = Maths.MoveTowards(
            sky.Weight, since > RoarDelay && isNear ? 1 : 0, Engine.Clock.Delta / (arena.Boss is null ? 1.6f : 2));
        music.Volume = 0.6f * sky.Weight;
        Silence(sky.Weight);
        if (before == 0 && sky.Weight > 0)
            music.Play();
        else if (before > 0 && sky.Weight == 0)
            music.Stop();
    }

    /// <summary>Fades out the animals and the quiet music of the woods, by a share from 0 to 1.</summary>
    private void Silence(float share)
    {
        if (woods.Length == 0)
            (woods, tunes) = (Find<Ambience>(), Find<QuietMusic>());
        foreach (var wood in woods)
            wood.AnimalSilence = share;
        foreach (var tune in tunes)
            tune.Ducking = share;

        // Either the world of the living or that of the spirits is inactive.
        T[] Find<T>() where T : class => [.. SceneObject.Scene!.Roots.SelectMany(root => root.AllBelow<T>(inactiveToo: true))];
    }

    private void Stand(bool back)
    {
        if (back == standsBack)
            return;
        standsBack = back;
        SceneContext.Instance.GetBean<ICameraManager>().SetConfig((back ? PlayerSettings.ViewOfGiants : PlayerSettings.View).ConfigType);
    }
}

public static class VizuvFight
{
    /// <summary>Lets players summon Vizuv at the pond, and fight him there.</summary>
    public static ObjectBuilder Contested(this ObjectBuilder pond) => pond
        .With<BossArena>(out var arena, made =>
        {
            made.BossName = BossName.Vizuv;
            made.ItemsNeeded = [.. Wildlife.Summoning.Select(need => new CraftComponentInfo(Things.Get(need.Item), need.Amount))];
            made.InteractivePointsHolder = pond.Built.Child("Eyes");
            made.EngageEffectsHolder = pond.Built.Child("Engaged");
            // The stone is removed for the fight, as players could hide from Vizuv behind it.
            made.Resting = [pond.Built.Child("Lord")!, pond.Built.Child("Little lord")!, pond.Built.Child("Stone")!];
        })
        .With<BossAtmosphere>()
        .With<PondClearing>()
        .Child("Call", call => call.At(VizuvArena.StonePlace)
            .With<SphereCollider>(volume => (volume.IsTrigger, volume.Radius) = (true, 3.5f))
            .With<BossSpawnTrigger>()
            .Kept(place => arena.CallPoint = place))
        // Vizuv rises from the hole in the pond's floor in front of his chair.
        .Child("Rise", rise => rise.At(VizuvArena.Place(Land.VizuvPond.Eyes[0]) - Vector3.UnitY * Land.VizuvPond.FloorDepth)
            .Kept(place => arena.BossSpawnPoint = place));
}
