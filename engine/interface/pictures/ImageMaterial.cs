namespace Drelan.Engine;

/// <summary>How a material draws over its image: named, and known to the devices it works on.</summary>
public abstract class ImageShader(string name)
{
    public string Name { get; } = name;

    public virtual bool IsSupported => true;

    protected internal abstract void Paint(Painter painter, Rect area, ImageMaterial material);
}

/// <summary>One image's use of a shader, with its own values.</summary>
public sealed class ImageMaterial(ImageShader shader)
{
    private readonly Dictionary<string, float> values = [];

    public string Name { get; set; } = shader.Name;

    public ImageShader Shader { get; } = shader;

    /// <summary>The image that shows it.</summary>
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
