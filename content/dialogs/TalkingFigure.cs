using System.Numerics;
using Drelan.Kesh.Content.Puppets;
using Drelan.Kesh.Content.Sounds;
using Drelan.Kesh.Mission.Dialogs;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Dialogs;

/// <summary>
/// Shows the speaker's figure in a dialog, as he talks and listens. The figure stands alone, far above the world, where a camera
/// draws it into the picture.
/// </summary>
public sealed class TalkingFigure : DialogSpeaker
{
    private static readonly int listening = AnimatorGraph.Id("Listening");

    private Murmur murmur = null!;
    private TexturePicture picture = null!;
    private (ClipSet Talking, ClipSet? Quiet) clips;
    private SceneObject? stage;
    private Animator? figure;

    /// <summary>Where the figure stands in the world, out of sight from everywhere else.</summary>
    public Vector3 Studio { get; set; } = new(0, 900, 0);

    public override void Show(string npcName)
    {
        murmur.Speaker = Speakers.Find(npcName);
        stage?.Destroy();
        (stage, figure) = (null, null);
        // The former speaker would be seen until the new one is drawn.
        picture.Texture?.Dispose();
        picture.Texture = null;
        picture.Enabled = People.Find(npcName) is not null;
        if (People.Find(npcName) is not { } kind)
            return;
        clips = npcName switch
        {
            SpecialistNPCType.Cook or NPCName.Vendor => (VillageClips.Talking, null),
            SpecialistNPCType.Hunter => (VillageClips.TalkingWithBow, VillageClips.WithBow),
            NPCName.Vizuv or NPCName.VizuvChair => (VillageClips.StoutTalking, VillageClips.StoutListening),
            // All others hold something long: a staff, a fork, an axe or an anchor.
            _ => (VillageClips.TalkingWithStaff, VillageClips.WithStaff),
        };
        picture.Texture = TextureFor(picture.RectTransform.ScreenRect.Size);
        // The horns of Veles rise above his height, so he is shown a little smaller.
        var height = kind.Height * (kind == People.Veles ? 1.05f : 1);
        stage = new ObjectBuilder(new SceneObject("Speaker")).At(Studio)
            .Child("Figure", body =>
                body.Turned(158).Figure(kind, HumanGraph.All, clips.Talking).Kept<Animator>(animator => figure = animator))
            .Child("Eye", eye =>
            {
                // Shows every speaker from the chest up, whatever his height.
                eye.At(0.16f * height, 0.83f * height, -1.5f * height);
                eye.Built.Transform.LookAt(new Vector3(0.03f, 0.68f, 0) * height);
                eye.With<Camera>(camera => (camera.FieldOfView, camera.Clear, camera.Target, camera.Far) =
                    (33, ClearMode.Colour, (RenderTexture)picture.Texture, 25));
            });
        Engine.Scenes.Active.Add(stage);
        figure!.SetBool(listening, true);
    }

    public override void Say(char letter) => murmur.Say(letter);

    public override void SetTalking(bool isTalking)
    {
        if (figure is null)
            return;
        figure.FadeTo(isTalking ? clips.Talking : clips.Quiet, 0.3f);
    }

    protected override void OnCreated() => (murmur, picture) = (SceneObject.Add<Murmur>(), SceneObject.Get<TexturePicture>()!);

    protected override void OnDestroyed() => picture.Texture?.Dispose();

    private static RenderTexture TextureFor(Vector2 size) => new(Math.Max(1, (int)(size.X * 1.5f)), Math.Max(1, (int)(size.Y * 1.5f)));
}
