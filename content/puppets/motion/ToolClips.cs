namespace Drelan.Kesh.Content.Puppets;

/// <summary>Clips of people who gather something. A clip repeats for as long as the work takes.</summary>
public static class ToolClips
{
    public static readonly ClipSet ByHand = new("CollectByHand")
    {
        ["Collect"] = new KeyedClip("Collect", 1.3f, """
            0    s hips 0 -.55 .03  tilt 14 0 0  spine 46 12 0  head 2 0 0  footL .08 0 .28 0 10  footR .04 0 -.30 62 4  handL .08 -.50 .55  handR .05 -.50 .86 0 10 -25 0
            .25  s spine 44 4 0   handR -.22 -.48 .84 0 10 -10 0
            .50  s spine 47 14 0  handR .08 -.52 .84 0 10 -25 0
            .75  s spine 32 4 0   handR -.28 -.34 .52 0 0 -10 0  handL .00 -.46 .58
            """, new ClipEvent(0.3f, "Pick")) { Loops = true },
    };

    public static readonly ClipSet Axe = new("CollectWithAxe")
    {
        ["Collect"] = new KeyedClip("Chop", 1.15f, """
            0    s hips 0 -.08 0     tilt 0 16 0   spine 14 4 0    head 4 -14 0   handR -.20 -.50 .66 0 55 5 0  two 1  footL .10 0 .18 0 10  footR .12 0 -.14 0 26
            .20  l hips 0 -.04 -.02  tilt -2 22 0  spine 0 14 0    head 8 -24 0   handR -.26 .12 .74 0 61 85 0
            .42  o hips 0 -.02 -.05  tilt -4 24 0  spine -16 20 0  head 14 -34 0  handR -.18 .78 .20 0 4 125 0
            .54  i hips 0 -.07 .02   tilt 3 10 0   spine 8 6 0     head -4 -12 0  handR -.32 .24 .88 0 46 90 0
            .63  l hips 0 -.17 .06   tilt 10 -2 0  spine 38 -8 0   head -24 6 0   handR -.34 -.46 .78 0 28 30 0
            .74  o hips 0 -.18 .06
            """, new ClipEvent(0.5f, "Swing"), new ClipEvent(0.61f, "Chop")) { Loops = true },
    };

    public static readonly ClipSet Pickaxe = new("CollectWithPickaxe")
    {
        ["Collect"] = new KeyedClip("Mine", 1.25f, """
            0    s hips 0 -.14 0     tilt 4 6 0    spine 24 2 0    head -6 -6 0   handR -.24 -.58 .66 0 37 15 0  two 1  footL .14 0 .16 0 12  footR .14 0 -.12 0 24
            .22  l hips 0 -.06 -.02  tilt -2 8 0   spine 2 6 0     head 6 -10 0   handR -.28 .10 .76 0 58 75 0
            .45  o hips 0 -.01 -.06  tilt -8 8 0   spine -20 8 0   head 18 -12 0  handR -.18 .82 .18 0 37 110 0
            .57  i hips 0 -.08 .02   tilt 4 4 0    spine 14 4 0    head -8 -6 0   handR -.30 .28 .88 0 43 95 0
            .66  l hips 0 -.24 .07   tilt 14 0 0   spine 40 0 0   head -26 0 0   handR -.30 -.36 .86 0 55 45 0
            .78  o hips 0 -.23 .06   spine 37 0 0
            """, new ClipEvent(0.52f, "Swing"), new ClipEvent(0.64f, "Mine")) { Loops = true },
    };

    public static readonly ClipSet Knife = new("CollectWithKnife")
    {
        ["Collect"] = new KeyedClip("Cut", 1, """
            0    s hips 0 -.55 .03  tilt 14 0 0  spine 42 6 0  head 4 4 0  footL .08 0 .28 0 10  footR .04 0 -.30 62 4  handL -.20 -.46 .80  handR .20 -.46 .82 0 20 20 0
            .35  o spine 45 -4 0  handR -.18 -.50 .80 0 20 -20 0
            .55  s spine 42 2 0   handR -.02 -.44 .70 0 15 0 0
            .75  s spine 39 8 0   handR .24 -.44 .76 0 20 20 0  handL -.16 -.38 .74
            """, new ClipEvent(0.25f, "Pick")) { Loops = true },
    };
}
