using Drelan.Kesh.Content.Player;

namespace Drelan.Kesh.Content.Puppets;

/// <summary>Words for recipes that need a figure.</summary>
public static class PuppetKit
{
    /// <summary>A figure that is seen and moves. The object itself is where it stands.</summary>
    public static ObjectBuilder Figure(this ObjectBuilder t, PuppetKind kind, AnimatorGraph graph, ClipSet? clips = null) => t
        .With<Animator>(animator => (animator.Graph, animator.Clips) = (graph, clips))
        .With<Puppet>(puppet => puppet.Kind = kind);

    /// <summary>It has legs for hills.</summary>
    public static ObjectBuilder StandsOnSlopes(this ObjectBuilder t) =>
        t.With<SlopeStance>(stance => stance.Mask = t.Built.Engine.Layers.Mask([.. PlayerSettings.GroundLayers]));

    /// <summary>Objects that follow the figure's hands; what hangs below them is held.</summary>
    public static ObjectBuilder Hands(this ObjectBuilder t, out SceneObject right, out SceneObject left) =>
        t.Point("RightHand", Bones.ItemR, out right).Point("LeftHand", Bones.ItemL, out left);

    /// <summary>An object that follows one of the figure's bones.</summary>
    public static ObjectBuilder Point(this ObjectBuilder t, string name, int bone, out SceneObject point)
    {
        point = new SceneObject(name);
        t.Child(point);
        (t.Built.Get<Animator>() ?? throw new InvalidOperationException("Give the object a figure first.")).Follow(bone, point);
        return t;
    }

    /// <summary>A weapon, tool or shield as it lies in a hand.</summary>
    public static ObjectBuilder HandItem(this ObjectBuilder t, string weapon) =>
        t.With<MeshRenderer>(shown => shown.Mesh = HandItems.MeshOf(weapon));
}
