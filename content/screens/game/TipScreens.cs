using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Mission.CommonGameUI;

namespace Drelan.Kesh.Content.Screens;

/// <summary>Small parchments that explain an effect or an item.</summary>
internal static class TipScreens
{
    public static void Effect(ObjectBuilder tip)
    {
        tip.With<EffectTipUIController>().With<EffectTipView>(out var view);
        Sheet(tip, view, label => view.TimeLabel = label);
    }

    public static void Item(ObjectBuilder tip)
    {
        tip.With<ItemTipUIController>().With<ItemTipView>(out var view);
        Sheet(tip, view, label => view.AmountLabel = label);
    }

    private static void Sheet(ObjectBuilder tip, TipView view, Action<Label> keepNumber) => tip
        .Size(420, 0).Fits(Fit.Height).Parchment().Column(gap: 6, padding: new(24, 18)).Inactive()
        .Element("Head", head => head.Size(0, 38)
            .Element("Title", text => text.Stretch(new Padding(0, 0, 90, 0)).Name("", 28)
                .Label(label => label.Overflow = Overflow.Shrinks).Kept<Label>(label => view.TitleLabel = label))
            .Element("Number", text => text.Bold("", 24, Theme.QuietInk, Anchor.Right).Kept(keepNumber)))
        .Element("Text", text => text.Fits(Fit.Height).Paragraph("", 23).Kept<Label>(label => view.DescLabel = label));
}
