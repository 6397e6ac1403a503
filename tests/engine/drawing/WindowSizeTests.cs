namespace Drelan.Kesh.Tests.Engine.Drawing;

public sealed class WindowSizeTests
{
    /// <param name="width">Width of the display without its task bar, in pixels. 0 if it is unknown.</param>
    [Theory]
    [InlineData(1, 1920, 1032, 1280, 720)]
    [InlineData(2, 3840, 2064, 2560, 1440)]
    [InlineData(1, 0, 0, 1280, 720)]
    // The height is the limit, and the shape stays.
    [InlineData(1, 1366, 728, 1164, 655)]
    [InlineData(1.5f, 1920, 1032, 1651, 928)]
    // A display that stands upright.
    [InlineData(1, 1080, 1872, 972, 546)]
    public void A_new_window_follows_the_scale_of_the_display_and_fits_into_it(float scale, int width, int height, int wide, int high)
    {
        var size = GameWindow.Fit(new(1280, 720), scale, new(width, height));
        Assert.Equal((wide, high), ((int)size.X, (int)size.Y));
    }
}
