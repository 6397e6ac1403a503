namespace Drelan.Kesh.Common.Kit;

/// <summary>A thick arrow that shows a direction.</summary>
public sealed class ArrowSprite : Sprite, IPixmapMaker
{
    public static readonly ArrowSprite Right = new("M6 37L50 37L50 12L94 50L50 88L50 63L6 63Z");
    public static readonly ArrowSprite Left = new("M94 37L50 37L50 12L6 50L50 88L50 63L94 63Z");
    public static readonly ArrowSprite Down = new("M37 6L37 50L12 50L50 94L88 50L63 50L63 6Z");

    public static readonly ArrowSprite Up = new("M37 94L37 50L12 50L50 6L88 50L63 50L63 94Z");

    private readonly string path;

    private ArrowSprite(string path) => this.path = path;

    public Pixmap Make(PixmapKey key) => Shape.FromPath(path).Fill(key.A, key.A, key.A / 100f);

    protected override void Paint(Painter painter, Rect area, Color tint)
    {
        var size = (int)MathF.Min(area.Width, area.Height);
        painter.Draw(painter.Find(this, size), MathF.Round(area.Centre.X - size / 2f), MathF.Round(area.Centre.Y - size / 2f), tint);
    }
}
