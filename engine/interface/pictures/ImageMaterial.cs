namespace Drelan.Engine;

/// <summary>An effect that can be drawn over an image. Knows whether the current device supports it.</summary>
public abstract class ImageShader(string name)
{
    public string Name { get; } = name;

    public virtual bool IsSupported => true;

    protected internal abstract void Paint(Painter painter, Rect area, ImageMaterial material);
}

/// <summary>The values with which one image uses an <see cref="ImageShader"/>.</summary>
public sealed class ImageMaterial(ImageShader shader)
{
    private readonly Dictionary<string, float> values = [];

    public string Name { get; set; } = shader.Name;

    public ImageShader Shader { get; } = shader;

    internal Image? Image { get; set; }

    public float Get(string property) => values.GetValueOrDefault(property);

    public void Set(string property, float value)
    {
        if (values.TryGetValue(property, out var before) && before == value)
            return;
        values[property] = value;
        Image?.Repaint();
    }

    internal void Paint(Painter painter, Rect area) => Shader.Paint(painter, area, this);
}
