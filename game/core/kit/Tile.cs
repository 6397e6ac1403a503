namespace Drelan.Kesh.Common.Kit;

/// <summary>A cell of a gallery, with a picture and a name below it.</summary>
public sealed class Tile : Component
{
    private static readonly Sprite notChosen = new BoxSprite(Color.Hex("150E09").WithAlpha(0.72f), 6);
    private static readonly Sprite chosen = new BoxSprite(Theme.Honey, 6);

    public Label Name { get; set; } = null!;

    public Image Caption { get; set; } = null!;

    public Image Choice { get; set; } = null!;

    public bool IsChosen
    {
        get => Choice.Enabled;
        set
        {
            Choice.Enabled = value;
            Caption.Sprite = value ? chosen : notChosen;
            Name.Color = value ? Theme.Ink : Theme.Cream;
        }
    }
}
