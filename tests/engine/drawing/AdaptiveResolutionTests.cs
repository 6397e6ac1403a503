namespace Drelan.Kesh.Tests.Engine.Drawing;

public class AdaptiveResolutionTests
{
    /// <param name="fixedWork">Milliseconds of a frame that don't depend on the picture's size.</param>
    /// <param name="pixelWork">Additional milliseconds for a picture as large as the window.</param>
    /// <param name="display">Frames a second of the display that a graphics card waits for, or 0 with software rendering.</param>
    [Theory]
    [InlineData(5, 10, 0.8f)] // a strong machine gets the finest picture
    [InlineData(30, 60, 0.55f)] // a weak machine gets the coarsest one that still looks good
    [InlineData(9, 26, 0.7f)]
    [InlineData(10, 31, 0.6f)]
    [InlineData(5, 8, 1f, 60)]
    [InlineData(6, 14, 0.85f, 60)] // a frame that is a little late waits as long as one that is much too late
    [InlineData(5, 20, 1f, 30)] // a slow display does not mean a slow machine
    [InlineData(12, 60, 0.7f, 60, 1080, true)]
    [InlineData(6, 80, 0.5f, 60, 2160)] // more pixels than players can see
    public void The_resolution_settles_at_the_finest_that_the_machine_can_draw(
        double fixedWork, double pixelWork, float settled, int display = 0, int lines = 1080, bool isTooSlow = false)
    {
        var quality = display > 0 ? Quality.Medium : Quality.Low with { RenderScale = 0.6f };
        var scale = new AdaptiveResolution(quality with { ScaleFollowsPace = true }, lines, display);
        var random = new Random(1);
        Play(120);
        Assert.Equal(settled, scale.Value, 0.001f);
        // Frames take different times, and now and then one takes very long.
        for (var minute = 0; minute < 10; minute++)
        {
            Play(60);
            Assert.Equal(settled, scale.Value, 0.001f);
        }
        if (display > 0)
            Assert.Equal(isTooSlow, scale.IsTooSlow);

        void Play(double seconds)
        {
            while (seconds > 0)
            {
                var frame = (fixedWork + pixelWork * scale.Value * scale.Value) * (0.95 + 0.1 * random.NextDouble()) / 1000
                    + (random.Next(50) == 0 ? 0.1 : 0);
                if (display > 0)
                    frame = Math.Ceiling(frame * display) / display;
                scale.Note(frame);
                seconds -= frame;
            }
        }
    }

    [Theory]
    [InlineData(60, 0, 60)]
    [InlineData(60, 59, 60)]
    [InlineData(60, 75, 77)] // every refresh shows a new frame, and the display itself makes the game wait
    [InlineData(60, 144, 72)] // every second refresh shows a new frame
    [InlineData(60, 165, 55)]
    [InlineData(60, 240, 60)]
    [InlineData(30, 60, 30)]
    public void Frame_rates_are_rounded_to_what_the_display_shows_evenly(int wanted, int display, double rate) =>
        Assert.Equal(rate, Presenter.EvenRate(wanted, display));
}
