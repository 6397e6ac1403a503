namespace Drelan.Bindwell.Core;

/// <summary>Checks that pools are made from templates only, never from instances of a template.</summary>
internal static class TemplateRules
{
    public static void Check(Template template) => Check(template.Name);

    /// <summary>Returns the template that the component is part of. Throws if it belongs to none.</summary>
    public static Template Of(Component component)
    {
        Check(component.SceneObject.Name);
        return component.SceneObject.Template
            ?? throw new BindwellException($"{component} belongs to no template. Only template-based objects are allowed.");
    }

    private static void Check(string name)
    {
        if (name.Contains("(Clone)", StringComparison.Ordinal))
            throw new BindwellException($"'{name}' was made from a template. Only template-based objects are allowed.");
    }
}
