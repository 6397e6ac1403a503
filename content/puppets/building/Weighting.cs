namespace Drelan.Kesh.Content.Puppets;

/// <summary>Bone weights as functions of the position, so that no weights have to be painted by hand.</summary>
public static class Weighting
{
    /// <summary>Returns weights for the trunk and for clothes that hang from it.</summary>
    /// <param name="skirt">
    /// How far cloth below the hips follows the thighs, from 0 to 1. Above 0.9 it does so right below the hips, so that running
    /// thighs do not poke through.
    /// </param>
    public static BoneWeights Torso(Rig rig, float skirt = 0.95f)
    {
        var (hips, waist, chest) = (rig[Bones.ThighL].Y, rig[Bones.Spine].Y + 0.02f, rig[Bones.Chest].Y);
        var rise = rig.LegLength * (skirt > 0.9f ? 0.16f : 0.42f);
        return place =>
        {
            if (place.Y >= waist)
                return (Bones.Spine, Bones.Chest, Maths.SmoothStep(waist, chest + 0.06f, place.Y));
            if (place.Y >= hips - 0.02f)
                return (Bones.Hips, Bones.Spine, Maths.SmoothStep(hips, waist, place.Y));
            var share = skirt * Maths.SmoothStep(hips + 0.01f, hips - rise, place.Y) * Maths.SmoothStep(0, 0.045f, MathF.Abs(place.X));
            return (Bones.Hips, place.X > 0 ? Bones.ThighR : Bones.ThighL, share);
        };
    }

    /// <summary>Returns weights for an arm or a leg, blended around its joint.</summary>
    public static BoneWeights Limb(Rig rig, int first, float blend = 0.05f)
    {
        var joint = rig[first + 1].Y;
        return place => (first, first + 1, Maths.SmoothStep(joint + blend, joint - blend, place.Y));
    }

    /// <summary>Returns weights that pass from one bone to another between two heights.</summary>
    public static BoneWeights Between(int first, int second, float from, float to, float most = 1) =>
        place => (first, second, most * Maths.SmoothStep(from, to, place.Y));
}
