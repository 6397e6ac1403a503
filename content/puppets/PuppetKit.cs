namespace Drelan.Kesh.Content.Puppets;

/// <summary>Extensions of <see cref="ObjectBuilder"/> that add animated figures.</summary>
public static class PuppetKit
{
    /// <summary>Adds a visible, animated figure that stands at the position of the object.</summary>
    public static ObjectBuilder Figure(this ObjectBuilder t, PuppetKind kind, AnimatorGraph graph, ClipSet? clips = null) => t
        .With<Animator>(animator => (animator.Graph, animator.Clips) = (graph, clips))
        .With<Puppet>(puppet => puppet.Kind = kind);

    /// <summary>Fits the figure to slopes, see <see cref="SlopeStance"/>.</summary>
    public static ObjectBuilder StandsOnSlopes(this ObjectBuilder t) =>
        t.With<SlopeStance>(stance => stance.Mask = t.Built.Engine.Layers.Mask([.. GameLayers.Ground]));

    /// <summary>Adds two objects that follow the figure's hands. A child of such an object is held in the hand.</summary>
    public static ObjectBuilder Hands(this ObjectBuilder t, out SceneObject right, out SceneObject left) =>
        t.Point("RightHand", Bones.ItemR, out right).Point("LeftHand", Bones.ItemL, out left);

    /// <summary>Adds an object that follows one of the figure's bones. The figure has to be added first.</summary>
    public static ObjectBuilder Point(this ObjectBuilder t, string name, int bone, out SceneObject point)
    {
        point = new SceneObject(name);
        t.Child(point);
        (t.Built.Get<Animator>() ?? throw new InvalidOperationException("Give the object a figure first.")).Follow(bone, point);
        return t;
    }
}
