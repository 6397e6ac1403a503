using System.Numerics;
using Drelan.Kesh.Content.Puppets;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Content;

public sealed class HumanTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly GameEngine.Visit visit;
    private readonly Animator animator;

    public HumanTests()
    {
        visit = game.Engine.Enter();
        SceneObject person = new ObjectBuilder(new SceneObject("Person")).Figure(new Human("Person"), HumanGraph.All).Hands(out _, out _);
        animator = person.Get<Animator>()!;
        game.Engine.Scenes.Active.Add(person);
    }

    public void Dispose()
    {
        visit.Dispose();
        game.Dispose();
    }

    [Fact]
    public void Every_wearable_piece_exists_and_builds_a_mesh()
    {
        var human = new Human("Dressed");
        var wardrobe = PlayerWardrobe.All;
        string[] bare = [.. wardrobe.DefaultClothes.Select(piece => piece.Submesh)];
        string[][] looks = [bare, .. wardrobe.Clothes.Select(row => row.SubmeshList.ToArray()),
            .. wardrobe.Customizations.Select(row => row.SubmeshList.ToArray())];
        Assert.All(looks.SelectMany(look => look), piece => Assert.True(human.Has(piece), piece));
        Assert.All(looks.Where(look => look.Length > 0), look => Assert.InRange(human.Mesh(look).Triangles, 50, 12_000));
        Assert.Same(human.Mesh(["Hands", "Face"]), human.Mesh(["Face", "Hands"]));
        Assert.Equal(human.Mesh(["Goggles"]).Triangles, human.Mesh(["Goggles", "RoundGlasses"]).Triangles);
        // Figures wear nothing until their owner's look is known.
        Assert.Equal(0, human.Mesh([]).Triangles);
    }

    /// <summary>Looks from behind and from both sides, and goes down from the crown to the shoulders.</summary>
    [Theory]
    [InlineData("BowlHair")]
    [InlineData("PageBoy")]
    [InlineData("LongHair")]
    [InlineData("RiverHair")]
    public void Hair_begins_where_a_hat_ends(string hair)
    {
        var human = new Human("Dressed");
        foreach (var hat in (string[])["DeerHelmet", "WolfHelmet", "FurHat", "FeltHat"])
        {
            var mesh = human.Mesh(["Face", hat, hair]);
            for (var angle = 100; angle <= 260; angle += 20)
                Assert.Matches("^h+r*s*$", string.Concat(Enumerable.Range(0, 36).Select(i => Letter(
                    Seen(mesh, human.Rig[Bones.Head] + (0.29f - i * 0.012f) * Vector3.UnitY, angle)))));
        }

        static char Letter(PuppetTint seen) => seen switch { PuppetTint.Hair => 'r', PuppetTint.Skin => 's', _ => 'h' };
    }

    [Theory]
    [InlineData("LongBeard")]
    [InlineData("PlaitedBeard")]
    public void A_long_beard_lies_on_the_clothes(string beard)
    {
        foreach (var clothes in (string[])["LinenShirt", "Shirt", "FoxskinVest", "VolkolakArmor"])
        {
            var mesh = new Human("Dressed").Mesh(["Face", clothes, beard]);
            var tip = mesh.Vertices.Where(corner => corner.Group == (byte)PuppetTint.Beard).MinBy(corner => corner.Position.Y).Position;
            Assert.Equal(PuppetTint.Beard, Seen(mesh, tip + 0.01f * Vector3.UnitY, 0));
        }
    }

    [Fact]
    public void The_vest_below_the_armour_shows_above_and_below_its_plates_only()
    {
        var human = new Human("Dressed");
        var mesh = human.Mesh(["VolkolakArmor"]);
        var (low, high) = (human.Rig[Bones.ThighL].Y + 0.06f, human.Rig[Bones.ThighL].Y + 0.38f);
        for (var angle = -30; angle <= 210; angle += angle == 30 ? 120 : 5)
            for (var height = low; height < high; height += 0.01f)
                Assert.True(SeenCorner(mesh, height * Vector3.UnitY, angle) is { Red: > 0x45, Blue: < 0x45 }, $"{angle}° {height:0.00} m");
    }

    [Theory]
    [InlineData("BoarPants")]
    [InlineData("MoosePants")]
    public void A_shirt_covers_the_thighs_and_fringes_of_a_sprinter(string pants)
    {
        var human = new Human("Dressed");
        var hem = human.Rig[Bones.ThighL].Y - 0.2f;
        var mesh = human.Mesh(["Shirt", pants]);
        animator.SetFloat("Forward", 1.5f);
        for (var moment = 0f; moment < 1; moment += 0.1f)
        {
            animator.Play("Move", 0, moment);
            animator.Update(0);
            // Each corner keeps its height at rest, which tells whether it belongs below the shirt.
            var posed = new PuppetMesh([.. mesh.Vertices.Select(corner => corner with
            {
                Position = Vector3.Lerp(Moved(corner, corner.BoneA), Moved(corner, corner.BoneB), corner.Weight / 255f),
                Pattern = new(corner.Position.Y),
            })], mesh.Indices);
            foreach (var angle in (int[])[0, 60, 300])
                for (var x = -0.14f; x <= 0.14f; x += 0.02f)
                    for (var y = -0.1f; y < 0.1f; y += 0.01f)
                    {
                        var place = animator.Skeleton.Place(Bones.Hips) + Vector3.Transform(new(x, y, 0), Maths.Yaw(angle));
                        var shows = SeenCorner(posed, place, angle) is { Group: 0 } corner && corner.Pattern.X > hem;
                        Assert.False(shows, $"{moment:0.0} {angle}° {x:0.00} {y:0.00}");
                    }
        }

        Vector3 Moved(PuppetVertex corner, int bone) => animator.Skeleton.Place(bone)
            + Vector3.Transform(corner.Position - human.Rig[bone], animator.Skeleton.Turn(bone));
    }

    /// <summary>Returns what covers a place, or skin if nothing does.</summary>
    /// <param name="angle">Where the place is seen from, in degrees: 0 is the front, and 180 the back.</param>
    private static PuppetTint Seen(PuppetMesh mesh, Vector3 place, float angle) =>
        SeenCorner(mesh, place, angle) is { } corner ? (PuppetTint)corner.Group : PuppetTint.Skin;

    /// <summary>Returns a corner of the triangle that covers a place, or null if there is none.</summary>
    private static PuppetVertex? SeenCorner(PuppetMesh mesh, Vector3 place, float angle)
    {
        var inwards = Vector3.Transform(-Vector3.UnitZ, Maths.Yaw(angle));
        var (nearest, seen) = (float.PositiveInfinity, default(PuppetVertex?));
        for (var i = 0; i < mesh.Indices.Length; i += 3)
        {
            var corner = mesh.Vertices[mesh.Indices[i]];
            var side = mesh.Vertices[mesh.Indices[i + 1]].Position - corner.Position;
            var other = mesh.Vertices[mesh.Indices[i + 2]].Position - corner.Position;
            var triangle = new Matrix4x4(
                side.X, side.Y, side.Z, 0, other.X, other.Y, other.Z, 0, -inwards.X, -inwards.Y, -inwards.Z, 0, 0, 0, 0, 1);
            // The share of both sides at the point where the ray meets the triangle's plane, and the way to this point.
            if (Matrix4x4.Invert(triangle, out var inverse)
                && Vector3.Transform(place - inwards - corner.Position, inverse) is { X: >= 0, Y: >= 0 } met
                && met.X + met.Y <= 1 && met.Z < nearest)
                (nearest, seen) = (met.Z, corner);
        }
        return seen;
    }

    [Fact]
    public void A_combo_animates_each_attack_and_the_pause_after_it()
    {
        animator.SetLayerWeight(1, 1);
        for (var blow = 0; blow < 3; blow++)
        {
            animator.SetBool("Attack", true);
            animator.CrossFade($"TopBody.Attack.Attack{blow}", 0.1f, 1);
            game.Until(() => animator.CurrentState(1).Is($"Gap{blow}"), 2);
            animator.SetBool("Attack", false);
            animator.SetBool("AttackWaiting", true);
            game.Step(20);
            Assert.True(animator.CurrentState(1).Is($"Gap{blow}"));
        }
        animator.SetBool("AttackWaiting", false);
        game.Until(() => animator.CurrentState(1).Is("Rest"), 1);
    }

    [Theory]
    [InlineData("Dash", "IsDash")]
    [InlineData("Collect", "Collect")]
    [InlineData("Sleep", "Sleep")]
    public void Each_bool_parameter_leads_to_the_state_with_its_tag(string parameter, string tag)
    {
        animator.SetBool(parameter, true);
        game.Step(2);
        Assert.Equal(tag, animator.CurrentState().Tag);
        animator.SetBool(parameter, false);
        game.Until(() => animator.CurrentState().Is("Idle"), 2);
    }

    [Fact]
    public void The_death_state_lasts_until_the_animator_is_reset()
    {
        animator.SetTrigger("Die");
        game.Step(2);
        animator.SetBool("Collect", true);
        animator.SetFloat("Forward", 1);
        game.Step(100);
        Assert.Equal("Dead", animator.CurrentState().Tag);
        animator.Rebind();
        Assert.True(animator.CurrentState().Is("Idle"));
    }

    [Theory]
    [InlineData(0.4f)]
    [InlineData(1)]
    [InlineData(1.5f)]
    public void Feet_do_not_slide(float forward)
    {
        animator.AppliesMotion = true;
        animator.SetFloat("Forward", forward);
        game.Step(60);
        var (slid, start) = (0f, animator.Transform.Position.Z);
        var before = Foot();
        for (var i = 0; i < 100; i++)
        {
            game.Step(1, 0.01);
            var now = Foot();
            // Counts only while the foot is flat on the ground, and does not roll over heel or toe.
            if (MathF.Abs(animator.ShownPose[Pose.FootL + 3]) < 1 && animator.ShownPose[Pose.FootL + 1] == 0)
                slid += MathF.Abs(now - before);
            before = now;
        }
        Assert.InRange(slid / (animator.Transform.Position.Z - start), 0, 0.04f);

        float Foot() => animator.Transform.Position.Z + animator.Skeleton.Place(Bones.FootL).Z;
    }

    /// <summary>After a dash on the spot, the walk begins with the rest of the player's earlier pace, which can be almost zero.</summary>
    [Fact]
    public void The_legs_do_not_vanish_if_the_pace_is_almost_zero()
    {
        animator.SetFloat("Forward", 1e-25f);
        animator.Play("Move");
        animator.Update(0);
        Assert.InRange(animator.Skeleton.Place(Bones.FootL).Y, 0, 0.2f);
    }

    [Fact]
    public void The_left_elbow_does_not_flip_while_somebody_chops()
    {
        animator.Clips = ToolClips.Axe;
        animator.SetBool("Collect", true);
        game.Step();
        for (var i = 0; i < 100; i++)
        {
            var before = animator.Skeleton.Place(Bones.ForearmL);
            game.Step();
            Assert.InRange(Vector3.Distance(before, animator.Skeleton.Place(Bones.ForearmL)), 0, 0.35f);
        }
    }

    [Fact]
    public void Sleepers_lie_on_the_blanket_with_both_legs()
    {
        foreach (var clips in (ClipSet[])[HumanClips.SleepOnBack, HumanClips.SleepOnSide])
        {
            animator.Clips = clips;
            animator.Play("Sleep");
            animator.Update(0);
            Assert.All([Bones.FootL, Bones.FootR], foot => Assert.InRange(animator.Skeleton.Place(foot).Y, 0.04f, 0.16f));
        }
    }

    [Fact]
    public void Objects_below_a_hand_follow_the_animation()
    {
        animator.Clips = EmoteClips.HandRasing;
        animator.Play("Emote", 0, 0.5f);
        animator.Update(0);
        var hand = animator.SceneObject.Child("RightHand")!.Transform;
        Assert.InRange(hand.Position.Y, 1.8f, 2.2f);
        Assert.InRange(hand.Position.X, 0.05f, 0.6f);
    }

    [Fact]
    public void Every_weapon_has_a_mesh_and_its_attack_clips()
    {
        foreach (var field in typeof(WeaponType).GetFields())
        {
            var weapon = (string)field.GetValue(null)!;
            if (weapon != WeaponType.Fist)
                Assert.True(HandItems.MeshOf(weapon)?.Data.Triangles > 20, weapon);
            if (HandItems.ClipsOf(weapon) is { } clips)
                Assert.NotNull(clips.Find("Attack2"));
        }
    }
}
