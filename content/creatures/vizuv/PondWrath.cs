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

/// <summary>Sky, mist, music and view over the pond while its lord is there. Who is far away sees and hears nothing of it.</summary>
public sealed class PondWrath : Component
{
    /// <summary>Seconds from his call to his roar.</summary>
    private const float Calm = 2.9f;

    /// <summary>Metres from the pond's middle.</summary>
    private const float Far = 90;

    /// <summary>Metres from him at which he would not fit into the picture.</summary>
    private const float Close = 15;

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
        music = SceneObject.Add<AudioSource>(made => (made.Group, made.Sound, made.Loops, made.Volume) = (SoundManager.MusicGroup, Melodies.Fight, true, 0));
    }

    protected override void OnUpdate()
    {
        if (arena.Boss is null && sky.Weight == 0)
        {
            // Also for whoever was far away when he went, or woke up at home.
            if (arena.EngageEffectsHolder is { ActiveSelf: true } mist)
                mist.SetActive(false);
            return;
        }
        since = arena.Boss is null ? 0 : since + Engine.Clock.Delta;
        var player = SceneContext.Instance.GetBean<IPlayerManager>().GetLocalPlayerPosition();
        var isNear = Vector3.Distance(player, Transform.Position) < Far;
        Stand(back: arena.Boss is { } lord && Vector3.Distance(player, lord.Transform.Position) < Close);
        var before = sky.Weight;
        sky.Weight = Maths.MoveTowards(sky.Weight, since > Calm && isNear ? 1 : 0, Engine.Clock.Delta / (arena.Boss is null ? 1.6f : 2));
        music.Volume = 0.6f * sky.Weight;
        Silence(sky.Weight);
        if (before == 0 && sky.Weight > 0)
            music.Play();
        else if (before > 0 && sky.Weight == 0)
            music.Stop();
    }

    /// <summary>Nothing sings beside him.</summary>
    private void Silence(float share)
    {
        if (woods.Length == 0)
            (woods, tunes) = (Find<Ambience>(), Find<QuietMusic>());
        foreach (var wood in woods)
            wood.Awe = share;
        foreach (var tune in tunes)
            tune.Drowned = share;

        T[] Find<T>() where T : class => [.. SceneObject.Scene!.Roots.SelectMany(root => root.AllBelow<T>())];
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
    /// <summary>Lets the lord of the pond be called and fought there.</summary>
    public static ObjectBuilder Contested(this ObjectBuilder pond) => pond
        .With<BossArena>(out var arena, made =>
        {
            made.BossName = BossName.Vizuv;
            made.ItemsNeeded = [.. Wildlife.Summoning.Select(need => new CraftComponentInfo(Things.Get(need.Item), need.Amount))];
            made.InteractivePointsHolder = pond.Built.Child("Eyes");
            made.EngageEffectsHolder = pond.Built.Child("Engaged");
            // Behind the stone one could hide from him.
            made.Resting = [pond.Built.Child("Lord")!, pond.Built.Child("Little lord")!, pond.Built.Child("Stone")!];
        })
        .With<PondWrath>()
        .Child("Call", call => call.At(VizuvArena.StonePlace)
            .With<SphereCollider>(volume => (volume.IsTrigger, volume.Radius) = (true, 3.5f))
            .With<BossSpawnTrigger>()
            .Kept(place => arena.CallPoint = place))
        // In the eye before his chair.
        .Child("Rise", rise => rise.At(VizuvArena.Place(Land.VizuvPond.Eyes[0]) - Vector3.UnitY * Land.VizuvPond.FloorDepth)
            .Kept(place => arena.BossSpawnPoint = place));
}
