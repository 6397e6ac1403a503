namespace Drelan.Kesh.Content.Puppets;

/// <summary>Clips of people with their dogs and cats. For cats, which are smaller, people bend lower and hold them closer.</summary>
public static class PetClips
{
    private const string Kneeling = "hips 0 -.46 .02  tilt 10 0 0  footL .06 0 .26 0 8  footR .04 0 -.30 62 4";

    public static readonly ClipSet All =
    [
        Looping("PetCloseInteractDog", 1.8f, $"""
            0    s {Kneeling}  spine 24 -4 0  head 10 -4 0  handR .00 -.42 .86 0 -30 0 0  handL .06 -.55 .70
            .5   s spine 28 4 0  head 14 6 4  handR .16 -.52 .62 0 -30 0 0
            """),
        Looping("PetCloseInteractCat", 1.8f, $"""
            0    s {Kneeling}  spine 36 -4 0  head 14 -4 0  handR .00 -.62 .80 0 -30 0 0  handL .06 -.60 .60
            .5   s spine 40 4 0  head 18 6 4  handR .14 -.72 .58 0 -30 0 0
            """),
        Looping("PetPickupDog", 2.4f, """
            0    s spine -6 0 4   head 16 -10 0  handL -.20 -.50 .52 0 -30 0 60  handR -.28 -.36 .54 0 -30 0 60  hips .03 -.03 0
            .5   s spine -4 0 -4  head 18 12 0   hips -.03 -.03 0
            """),
        Looping("PetPickupCat", 2.4f, """
            0    s spine -3 0 3   head 22 -14 6  handL -.34 -.42 .42 0 -30 0 60  handR -.30 -.22 .46 0 -40 0 40  hips .02 -.02 0
            .5   s spine -2 0 -3  head 24 -8 8   handR -.24 -.30 .48 0 -40 0 40  hips -.02 -.02 0
            """),
        Looping("PetFeedDog", 1.6f, $"""
            0    s {Kneeling}  spine 20 -6 0  head 10 4 0  handR .00 -.44 .82 0 -20 0 80  handL .06 -.55 .60
            .5   s spine 22 -6 0  head 14 2 4  handR .00 -.47 .84 0 -20 0 80
            """),
        Looping("PetFeedCat", 1.6f, $"""
            0    s {Kneeling}  spine 36 -6 0  head 10 4 0  handR .00 -.70 .74 0 -20 0 80  handL .06 -.60 .56
            .5   s spine 38 -6 0  head 14 2 4  handR .00 -.73 .76 0 -20 0 80
            """),
    ];

    private static KeyedClip Looping(string name, float length, string keys) => new(name, length, keys) { Loops = true };
}
