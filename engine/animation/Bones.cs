namespace Drelan.Engine;

/// <summary>
/// Indices of the 24 bones that every figure has. The hands of four-legged animals are their front feet, the arms of birds their
/// wings. At rest no bone is turned: limbs hang straight down and the figure looks along +z, with its right side on +x.
/// </summary>
public static class Bones
{
    public const int Hips = 0;
    public const int Spine = 1;
    public const int Chest = 2;
    public const int Neck = 3;
    public const int Head = 4;

    public const int ArmL = 5;
    public const int ForearmL = 6;
    public const int HandL = 7;
    public const int ArmR = 8;
    public const int ForearmR = 9;
    public const int HandR = 10;

    public const int ThighL = 11;
    public const int ShinL = 12;
    public const int FootL = 13;
    public const int ThighR = 14;
    public const int ShinR = 15;
    public const int FootR = 16;

    public const int Tail = 17;
    public const int TailEnd = 18;
    public const int Jaw = 19;
    public const int Lids = 20;
    public const int Ears = 21;

    /// <summary>Where the right hand holds an item. The item's shaft lies along the bone's z axis.</summary>
    public const int ItemR = 22;
    public const int ItemL = 23;

    public const int Count = 24;
}
