namespace Drelan.Kesh.Global.UIBehaviors;

/// <summary>Gives the image on the same object its own material while this component is enabled.</summary>
public abstract class UISpriteColorBase : Component
{
    protected Image? uispriteRenderer;

    public ImageShader? Shader { get; set; }

    /// <summary>Called each time the component was enabled and has found an image.</summary>
    protected virtual void Initialize() { }

    /// <summary>Writes the current values to the material. Called every frame.</summary>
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
