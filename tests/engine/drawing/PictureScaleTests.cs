namespace Drelan.Kesh.Tests.Engine.Drawing;

public class PictureScaleTests
{
    /// <param name="fixedWork">Milliseconds of a frame whatever the picture's size.</param>
    /// <param name="pixelWork">Milliseconds for a picture as large as the window.</param>
    [Theory]
    [InlineData(5, 10, 0.8f)] // strong: as fine as it goes
    [InlineData(30, 60, 0.55f)] // weak: as coarse as still looks good
    [InlineData(9, 26, 0.7f)]
    [InlineData(10, 31, 0.6f)]
    public void The_picture_gets_as_fine_as_the_pace_allows_and_stays_so(double fixedWork, double pixelWork, float settled)
    {
        var scale = new PictureScale(0.6f);
        var random = new Random(1);
        Play(120);
        Assert.Equal(settled, scale.Value, 0.001f);
        // Frames differ, and now and then one takes long.
        for (var minute = 0; minute < 10; minute++)
        {
            Play(60);
            Assert.Equal(settled, scale.Value, 0.001f);
        }

        void Play(double seconds)
        {
            while (seconds > 0)
            {
                var frame = (fixedWork + pixelWork * scale.Value * scale.Value) * (0.95 + 0.1 * random.NextDouble()) / 1000 + (random.Next(50) == 0 ? 0.1 : 0);
                scale.Note(frame);
                seconds -= frame;
            }
        }
    }

    [Theory]
    [InlineData(60, 0, 60)]
    [InlineData(60, 59, 60)]
    [InlineData(60, 75, 77)] // each of them, and the display waits by itself
    [InlineData(60, 144, 72)] // every other one
    [InlineData(60, 165, 55)]
    [InlineData(60, 240, 60)]
    [InlineData(30, 60, 30)]
    public void Displays_show_each_picture_equally_often(int wanted, int display, double rate) =>
        Assert.Equal(rate, Presenter.EvenRate(wanted, display));
}
