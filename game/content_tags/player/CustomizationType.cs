/*
 * Names the choices for a character's looks as constants under Items/Customization/. The third
 * segment is the group: FaceHair, Glasses, HairPaint or Hair. The constants are not declared
 * strictly by group, as two of the glasses come last, so go by the path and not by the position.
 */
namespace Drelan.SelectiveStrings;

/// <summary>Content tags of hair, beards, glasses and face paints.</summary>
public static class CustomizationType
{
    /// <summary>
    /// The suffix _1 belongs to the tag. Default and Sparta have no number, so a tag can't be built
    /// from a style's name alone.
    /// </summary>
    public const string FaceHairBogatyr1 = "Items/Customization/FaceHair/Bogatyr_1";
    public const string FaceHairDefault = "Items/Customization/FaceHair/Default";
    public const string FaceHairMiller1 = "Items/Customization/FaceHair/Miller_1";
    public const string FaceHairSerf1 = "Items/Customization/FaceHair/Serf_1";
    public const string FaceHairSoldier1 = "Items/Customization/FaceHair/Soldier_1";
    public const string FaceHairViking1 = "Items/Customization/FaceHair/Viking_1";
    public const string FaceHairSmith1 = "Items/Customization/FaceHair/Smith_1";
    public const string FaceHairSparta = "Items/Customization/FaceHair/Sparta";
    public const string FaceHairWizard1 = "Items/Customization/FaceHair/Wizard_1";
    public const string Glasses1 = "Items/Customization/Glasses/Glasses1";
    public const string Paint1 = "Items/Customization/HairPaint/Paint1";
    public const string Paint2 = "Items/Customization/HairPaint/Paint2";
    public const string Paint3 = "Items/Customization/HairPaint/Paint3";
    public const string Paint4 = "Items/Customization/HairPaint/Paint4";
    public const string Paint5 = "Items/Customization/HairPaint/Paint5";
    /// <summary>
    /// Face paints lie in the HairPaint folder together with Paint1 to Paint5. A test for that
    /// prefix matches all ten; only the last segment separates Paint1 from FacePaint1.
    /// </summary>
    public const string FacePaint1 = "Items/Customization/HairPaint/FacePaint1";
    public const string FacePaint2 = "Items/Customization/HairPaint/FacePaint2";
    public const string FacePaint3 = "Items/Customization/HairPaint/FacePaint3";
    public const string FacePaint4 = "Items/Customization/HairPaint/FacePaint4";
    public const string FacePaint5 = "Items/Customization/HairPaint/FacePaint5";
    public const string Hair1 = "Items/Customization/Hair/Hair_1";
    /// <summary>
    /// The number stands before the style here, as in Hair_2_Bogatyr, while face hair has it at the
    /// end, as in Bogatyr_1.
    /// </summary>
    public const string Hair2Bogatyr = "Items/Customization/Hair/Hair_2_Bogatyr";
    public const string Hair3Viking = "Items/Customization/Hair/Hair_3_Viking";
    public const string Hair4Minstrel = "Items/Customization/Hair/Hair_4_Minstrel";
    public const string Hair5Soldier = "Items/Customization/Hair/Hair_5_Soldier";
    public const string Hair6Prince = "Items/Customization/Hair/Hair_6_Prince";
    public const string HairSparta = "Items/Customization/Hair/Hair_Sparta";
    public const string HairRusalka = "Items/Customization/Hair/Hair_Rusalka";
    public const string GlassesScribe = "Items/Customization/Glasses/Scribe";
    /// <summary>
    /// Having no glasses is a choice with its own tag, so the prefix of the Glasses folder matches
    /// it along with the real ones.
    /// </summary>
    public const string NoGlasses = "Items/Customization/Glasses/NoGlasses";
}
