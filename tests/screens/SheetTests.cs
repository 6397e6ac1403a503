using Drelan.Kesh.Tour;

namespace Drelan.Kesh.Tests.Screens;

public sealed class SheetTests
{
    [Fact]
    public void Any_viewer_opens_the_sheet_of_a_whole_tour()
    {
        var sheet = new Sheet();
        foreach (var _ in Stops.All)
            sheet.Add(new(320, 180));
        // A stop that shows something over time has one tall picture.
        sheet.Add(new(640, 4000));
        var joined = sheet.Join();
        Assert.InRange(Math.Max(joined.Width, joined.Height), 1000, 8000);
    }
}
