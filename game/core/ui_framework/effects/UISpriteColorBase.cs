namespace Drelan.Kesh.Global.UIBehaviors;

/// <summary>Gives the image beside it a material of its own for as long as it is enabled.</summary>
public abstract class UISpriteColorBase : Component
{
    protected Image? uispriteRenderer;

    public ImageShader? Shader { get; set; }

    /// <summary>Called each time the component has been enabled with an image.</summary>
    protected virtual void Initialize() { }

    /// <summary>Writes the present values to the material, each frame.</summary>
    protected abstract void UpdateShader();

    protected override void OnEnabled()
    {
        uispriteRenderer = SceneObject.Get<Image>();
        if (uispriteRenderer is null)
        {
            Disable($"'{GetType().Name}' without UISpriteRenderer, disabled.");
            return;
        }
        CreateMaterial(uispriteRenderer);
        Initialize();
    }

    protected override void OnUpdate()
    {
        uispriteRenderer ??= SceneObject.Get<Image>();
        if (uispriteRenderer?.Material is not null)
            UpdateShader();
    }

    protected override void OnDisabled()
    {
        if (uispriteRenderer.IsAlive())
            uispriteRenderer.Material = null;
    }

    private void CreateMaterial(Image image)
    {
        var name = GetType().FullName!.Replace("UISpriteColorBase.", "");
        if (Shader is null)
            Disable($"Failed to load 'Shader', {name} disabled.");
        else if (!Shader.IsSupported)
            Disable($"Shader 'Shader' not supported, {name} disabled.");
        else
            image.Material = new(Shader) { Name = $"UISprite/{name}" };
    }

    private void Disable(string warning)
    {
        Engine.Log.Warning(warning, this);
        Enabled = false;
    }
}
