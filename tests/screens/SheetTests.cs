using Drelan.Kesh.Tour;

namespace Drelan.Kesh.Tests.Screens;

public sealed class SheetTests
{
    [Fact]
    public void A_sheet_of_all_pictures_has_a_size_that_viewers_can_open()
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
