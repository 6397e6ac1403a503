using System.Numerics;
using Drelan.Kesh.Content.Puppets;

namespace Drelan.Kesh.Content.Items;

/// <summary>The string of a bow that an archer holds. It bends to the hand that draws it.</summary>
internal sealed class BowString : Component
{
    /// <summary>Layer of the archer's animator that plays the shot.</summary>
    private const int AttackLayer = 1;

    /// <summary>The shares of a shot at which the string begins to bend, has reached the hand, and is let go.</summary>
    private const float Start = 0.24f, Drawn = 0.46f, Release = 0.66f;

    private readonly Transform[] halves = new Transform[2];

    /// <summary>Half the length of the string at rest, in metres.</summary>
    public float HalfLength { get; set; }

    protected override void OnCreated()
    {
        for (var i = 0; i < halves.Length; i++)
        {
            SceneObject half = new ObjectBuilder(new SceneObject("String")).Piece(HandItems.String);
            half.SetParent(SceneObject, keepWorldPose: false);
            halves[i] = half.Transform;
        }
    }

    protected override void OnLateUpdate()
    {
        var middle = new Vector3(0, Bows.StringHeight, 0);
        if (SceneObject.GetAbove<Animator>() is { } archer
            && archer.CurrentState(AttackLayer) is { Tag: "Attack", NormalizedTime: > Start and < Release and var time })
            middle = Vector3.Lerp(middle, Transform.ToLocal(archer.Transform.ToWorld(archer.Skeleton.Place(Bones.ItemL))),
                Maths.SmoothStep(Start, Drawn, time));
        for (var i = 0; i < halves.Length; i++)
        {
            var tip = new Vector3(0, Bows.StringHeight, i == 0 ? HalfLength : -HalfLength);
            var way = middle - tip;
            (halves[i].LocalPosition, halves[i].LocalRotation, halves[i].LocalScale) = (tip, Maths.Look(way), new(1, 1, way.Length()));
        }
    }
}
